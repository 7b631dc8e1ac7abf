/*
 * Draws sample pictures for payment providers as SVG text and serves them under fixed image paths.
 * The drawings are built once, when the module loads, and each route then returns its finished
 * text.
 */
import type { ServiceApp } from '../../app'

/**
 * The view box equals the size, so coordinates in `content` are pixels at the original size. If a
 * picture is shown in a box of other proportions, it stays at the left and is centred vertically.
 * The content is inserted unescaped and must be valid SVG.
 */
const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMinYMid" font-family="system-ui, sans-serif">${content}</svg>`

/**
 * The text starts at the left edge, and its baseline at 29 leaves 9 units below it for descenders
 * such as the y in PayPal.
 */
const wordmark = (name: string, colour: string) =>
  svg(150, 38, `<text x="0" y="29" font-size="30" font-weight="800" font-style="italic" fill="${colour}">${name}</text>`) // prettier-ignore

/** A drawing of a payment provider's page, with the button that the couple has to press. */
const screenshot = (title: string, button: string) =>
  svg(
    480,
    230,
    `<rect x="1" y="1" width="478" height="228" rx="14" fill="#fff" stroke="#b9d5e4" stroke-width="2"/>
<path d="M1 40h478" stroke="#e6e2dd" stroke-width="2"/><g fill="#b9d5e4"><circle cx="24" cy="21" r="5"/><circle cx="42" cy="21" r="5"/><circle cx="60" cy="21" r="5"/></g>
<text x="240" y="86" font-size="22" font-weight="700" fill="#2d3135" text-anchor="middle">${title}</text>
<path d="M110 112h260M140 132h200" stroke="#e8f2f7" stroke-width="10" stroke-linecap="round"/>
<rect x="130" y="160" width="220" height="44" rx="22" fill="#27749e"/>
<text x="240" y="188" font-size="17" font-weight="700" fill="#fff" text-anchor="middle">${button}</text>`,
  )

/**
 * The keys are paths below `/_assets/images/`. They end in `.png` although the content is SVG,
 * which works because the response states the type.
 */
const drawings: Record<string, string> = {
  'paypal/pp-logo-150px.png': wordmark('PayPal', '#1d5c7e'),
  'paypal/connect.png': screenshot('Connect your account', 'Agree and Connect'),
  'paypal/confirm-email-c.png': screenshot('Is this your e-mail address?', 'Yes, Confirm It'),
  'paypal/get-verified.png': screenshot('Your account', 'Get Verified'),
  'paypal/link-bank.png': screenshot('Link a bank account', 'Link Bank'),
  'paypal/confirm-bank.png': screenshot('Two small amounts: $0.07, $0.12', 'Confirm Bank'),
  'wepay/wepay_logo_640.png': wordmark('WePay', '#1d7d80'),
}

/** Sample logos and screenshots of the payment providers. */
export function paymentPictureRoutes(app: ServiceApp): void {
  for (const [path, drawing] of Object.entries(drawings)) {
    // A change to a drawing can take up to an hour to appear in a browser that has cached the old
    // one.
    app.get(`/_assets/images/${path}`, (context) =>
      context.body(drawing, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' }),
    )
  }
  app.get('/_assets/images/logo/logo_xl_circle.png', (context) => context.redirect('/images/logo/mark.svg'))
}
