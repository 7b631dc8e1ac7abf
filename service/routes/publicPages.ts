import { pageFonts } from '../design/pageFonts'
import type { ServiceApp } from '../app'

/** Placeholders for pages of the web site that the app links to. */
const pages = {
  '/give-a-gift': ['Find a Registry', 'Guests search here for a couple by name.'],
  '/ContactUs': ['Contact Us', 'Couples and guests write to the help desk here.'],
  '/password/reset': ['Reset Your Password', 'A link to a new password is sent from here.'],
  '/wedding-websites': ['Wedding Websites', 'Designs and examples of wedding websites are shown here.'],
  '/Terms': ['Terms of Use', 'What couples agree to when they sign up stands here.'],
  '/terms': ['Terms of Use', 'What couples agree to when they choose a payment option stands here.'],
  '/Privacy': ['Privacy Policy', 'How the couple’s data is kept stands here.'],
  '/privacy': ['Privacy Policy', 'How the couple’s data is kept stands here.'],
  '/FeeSchedule': ['Fee Schedule', 'What each way of being paid costs stands here.'],
  '/PayPalSetup': ['Open a PayPal Account', 'How to open an account at PayPal stands here.'],
  '/gift-card-terms': ['Gift Card Terms', 'The terms of the Wishvale Wallet stand here.'],
  '/products/*': ['Terms & Conditions', 'What holds for this brand’s gift cards stands here.'],
  '/assets/MC_Card_Agreement.pdf': ['Cardholder Agreement', 'The card issuer’s terms stand here.'],
  '/prepaid-card/*': ['Your Prepaid Card', 'The card is registered and its PIN is set here.'],
  '/travel': ['Book Your Honeymoon', 'Flights, hotels and tours are booked here.'],
  '/Riduver': ['Flight Savings', 'What guests save on their flights, and how, stands here.'],
  '/help': ['Help', 'Answers to common questions stand here.'],
  '/email/contact/site/*': ['Get in Touch', 'Guests write to the couple’s contact person here.'],
  '/starter-registries': ['Starter Registries', 'Ready-made lists to begin with stand here.'],
  '/sample-registries': [
    'Sample Registry',
    'What another couple wished for stands here, to add to your own list.',
  ],
  '/blog/*': ['From the Blog', 'Articles and the terms of promotions stand here.'],
} as const

const messages: Record<string, [title: string, text: string, button: string, link: string]> = {
  THANK_YOU_NOTES: ['Thank-You Notes Made Easy', 'Write to everyone who gave, right from your gift list.', 'See Your Gifts', '/our-registry/gifts'],
  RSVP_TIPS: ['Collect RSVPs Online', 'Couples who collect answers online hear back twice as fast.', 'Set Up RSVP', '/our-registry/guest/rsvp-form'],
  WELCOME: ['Ready for Gifts?', 'Tell us where your gifts should go.', 'Payment Settings', '/our-registry/edit/payments'],
} // prettier-ignore

/** In the app's look; a page of the couple's website brings its design's variables along. */
const look = `
  ${pageFonts}
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: var(--site-paper-alt, #fbf9f7);
    color: var(--site-ink, #2d3135); font: 1.0625rem/1.55 var(--site-font-text, Figtree, system-ui, sans-serif) }
  /* Margins do not grow with large text. */
  main { --side: min(24px, 5vw); box-sizing: border-box; width: min(30rem, 100vw - 32px); padding: 0 0 2rem; border-radius: var(--site-radius, 14px);
    overflow: hidden; background: var(--site-card, #fff); text-align: center; box-shadow: 0 1px 2px #2d31350f, 0 4px 16px #2d31350f }
  img { width: 100%; height: 192px; object-fit: cover }
  /* Long names have a smaller font. */
  h1 { margin: 1.25rem var(--side) .25rem; font: clamp(1.2rem, 70rem / var(--letters), min(1.7rem, 12vw))/1.25 var(--site-font-title, Baskervville, Georgia, serif);
    text-wrap: balance; overflow-wrap: anywhere }
  p { margin: 0 var(--side) 1.5rem; color: var(--site-muted, #656d74); text-wrap: balance }
  a, button { display: inline-block; min-height: 44px; box-sizing: border-box; padding: .55rem 1.5rem; border: 0;
    border-radius: var(--site-button-radius, 22px); background: var(--site-accent, #27749e); color: var(--site-on-accent, #fff);
    font: inherit; font-weight: 600; text-decoration: none; cursor: pointer }
  main > a, main > button { max-width: calc(100% - 2 * var(--side)) }
  button.plain { background: none; color: #27749e }
`

export const page = (title: string, text: string, picture: string, actions: string) => `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <title>${title}</title>
  <link rel="icon" href="/images/logo/mark.svg" />
  <style>${look}</style>
  <main>
    <img src="/_assets/images/pages/${picture}.jpg" alt="" />
    <h1 style="--letters: ${title.length}">${title}</h1>
    <p>${text}</p>
    ${actions}
  </main>
</html>`

/** The page of a dashboard message, which posts messages to the parent page. */
function messagePage([title, text, button, link]: (typeof messages)[string]): string {
  const actions = `<style>
      /* The page decides the height of its frame. */
      body { min-height: 0; place-items: start center; background: #fff }
      main { width: 100%; border-radius: 0; box-shadow: none }
      img { height: 16rem }
    </style>
    <button id="follow">${button}</button> <button id="dismiss" class="plain">Not now</button>
    <script>
      const tell = (data) => parent.postMessage(data, '*')
      follow.onclick = () => tell({ name: 'UserMessageModalLinkClick', link: location.origin + '${link}' })
      dismiss.onclick = () => tell('CloseUserMessageModal')
    </script>`
  return page(title, text, 'table-message', actions)
}

export function publicPageRoutes(app: ServiceApp): void {
  for (const [path, [title, text]] of Object.entries(pages)) {
    app.get(path, (context) =>
      context.html(page(title, text, `coast-${title.length}`, '<a href="/">Back to Wishvale</a>')),
    )
  }
  app.get('/users/resources/messages/view/:key', (context) => {
    const key = context.req.param('key')
    const message = Object.hasOwn(messages, key) ? messages[key] : undefined
    return message ? context.html(messagePage(message)) : context.notFound()
  })
}
