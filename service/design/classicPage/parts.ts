import { html } from 'hono/html'

export type Markup = ReturnType<typeof html> | string

/** Whether the page is for the couple, which also sees empty parts with a hint. */
export interface PageReader {
  origin: string
  isCouple: boolean
}

export const lines = (text: string) => html`<p class="lines">${text}</p>`

/** Couples often omit "https://". */
export function linkTo(address: string | null | undefined, text: string): Markup {
  if (!address) return text
  const whole = /^https?:\/\//i.test(address) ? address : `http://${address}`
  return html`<a href="${whole}" target="_blank" rel="noopener">${text}</a>`
}

export const addressOf = (path: string, origin: string) => (path.startsWith('/') ? origin + path : path)
