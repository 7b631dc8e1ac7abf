import { readFile } from 'node:fs/promises'
import { expect, it } from 'vitest'
import { pageHeaders } from './pageHeaders'

it('sends the headers that docs/deploying.md asks for', async () => {
  const page = await readFile('docs/deploying.md', 'utf8')
  for (const [name, value] of Object.entries(pageHeaders('<random>')))
    expect(page).toContain(`${name}: ${value}\n`)
})
