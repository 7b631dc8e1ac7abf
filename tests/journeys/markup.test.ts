import { build, type Rolldown } from 'vite'
import { expect } from 'vitest'
import { journey } from '@tests/browser/journey'

/** The sanitised markup. This needs the parser of a real browser. */
async function bundledCleaner(): Promise<string> {
  const lib = { entry: 'src/ui/cleanMarkup.ts', formats: ['iife' as const], name: 'markup' }
  const output = await build({ configFile: false, logLevel: 'error', build: { write: false, lib } })
  return (output as Rolldown.RolldownOutput[])[0]!.output[0].code
}

const pageCode =
  '<div id="code" style="margin: 4px"><textarea rows="3">&lt;a href="/x"&gt;Us&lt;/a&gt;</textarea></div>'

const cases: [markup: string, cleaned: string, profile?: 'page'][] = [
  ['<p id="a" data-x="1">x</p><textarea>y</textarea>', '<p>x</p>y'],
  ['<p id="a" onclick="alert(1)">x</p><script>alert(1)</script>', '<p id="a">x</p>', 'page'],
  [pageCode, pageCode, 'page'],
  ['<script>alert(1)</script>ok', 'ok'],
  ['<img src="x" onerror="alert(1)">', '<img src="x">'],
  ['<a href="javascript:alert(1)">x</a>', '<a>x</a>'],
  ['<a href="java&#9;script:alert(1)">x</a>', '<a>x</a>'],
  ['<a href="data:text/html,x">x</a>', '<a>x</a>'],
  ['<iframe src="https://a.example"></iframe>ok', 'ok'],
  ['<form action="https://a.example"><input name="password"></form>ok', 'ok'],
  ['<svg><script>alert(1)</script></svg>ok', 'ok'],
  ['<math><mtext><style><img src=x onerror=alert(1)></style></mtext></math>ok', 'ok'],
  ['<style>body{display:none}</style>ok', 'ok'],
  [
    '<p style="color: red; position: fixed; background-color: url(//a.example)">x</p>',
    '<p style="color: red">x</p>',
  ],
  [
    '<a href="https://a.example" target="_blank">x</a>',
    '<a href="https://a.example" target="_blank" rel="noopener">x</a>',
  ],
  ...[
    '<a href="#" data-event="open_brand_modal">brands</a>',
    '<ul class="gifts"><li><b>One</b></li></ul>',
    '<a href="mailto:a@b.example">m</a> <a href="/faq">f</a> <a href="https://a.example">w</a>',
  ].map((kept): [string, string] => [kept, kept]),
]

journey('markup is sanitised before it is shown', async ({ browser }) => {
  const page = await browser.newPage()
  await page.addScriptTag({ content: await bundledCleaner() })
  const cleaned = await page.evaluate(async (all) => {
    const { markup } = window as unknown as { markup: typeof import('../../src/ui/cleanMarkup') }
    const clean = await markup.loadCleaner()
    return all.map(([text, , profile]) => clean(text, profile))
  }, cases)
  expect(cleaned).toEqual(cases.map(([, expected]) => expected))
  await page.close()
})
