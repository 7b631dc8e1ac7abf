import { html } from 'hono/html'

/** The form on pages that the mock server renders. */
export const formLook = html`<style>
  /* Visible on dark designs, too, and square where the design's buttons are. */
  main { --field-line: color-mix(in srgb, var(--site-ink, #2d3135) 28%, var(--site-card, #fff)); --field-radius: calc(var(--site-radius, 14px) * .7);
    --wrong: color-mix(in srgb, #b3372f, var(--site-ink, #b3372f)) }
  form { display: grid; gap: 1rem; margin: 0 1.5rem; text-align: left }
  label, legend { font-weight: 600 }
  input:not([type=radio], [type=checkbox]), select, textarea { box-sizing: border-box; width: 100%; min-height: 46px;
    margin-top: .25rem; padding: .5rem .75rem; border: 1px solid var(--field-line); border-radius: var(--field-radius); background: var(--site-card, #fff);
    color: inherit; font: inherit; font-weight: 400 }
  select { appearance: none; padding-right: 2.5rem; background: var(--site-card, #fff) no-repeat right .9rem center / .9rem
    url("data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 16 16'%3E%3Cpath d='m2 5 6 6 6-6' fill='none' stroke='%238c8c8c' stroke-width='2'/%3E%3C/svg%3E") }
  textarea { display: block; min-height: 7rem; resize: vertical }
  [aria-invalid] { border-color: var(--wrong) !important }
  .wrong { display: block; margin-top: .25rem; color: var(--wrong); font-size: .9rem }
  .notice { margin: 0; padding: .75rem 1rem; border-left: 4px solid #b3372f; border-radius: 10px; background: #fbefec;
    color: #2d3135 }
  .notice:empty { display: none }
  :focus-visible { outline: 3px solid var(--site-accent, #27749e66); outline-offset: 1px }
  button:disabled { opacity: .5; cursor: default }
</style>` // prettier-ignore

interface Field {
  name: string
  label: string
  value?: string
  /** The error message. */
  wrong?: string
  type?: string
  autocomplete?: string
  maxlength?: number
  isOptional?: boolean
  /** The options of a select, instead of free text. */
  choices?: string[]
}

export function field({ name, label, value = '', wrong, isOptional, choices, ...more }: Field) {
  const { type = 'text', autocomplete = 'off', maxlength = 200 } = more
  const attributes = html`id="${name}" name="${name}" maxlength="${maxlength}" autocomplete="${autocomplete}"
  ${isOptional ? '' : 'required'} ${wrong ? html`aria-invalid="true" aria-describedby="${name}-wrong"` : ''}`
  const option = (text: string) =>
    html`<option value="${text}" ${text === value ? 'selected' : ''}>${text}</option>`
  const text =
    type === 'textarea'
      ? html`<textarea ${attributes}>${value}</textarea>`
      : html`<input type="${type}" value="${value}" ${attributes} />` // prettier-ignore
  const control = choices
    ? html`<select ${attributes}>
        ${['', ...choices].map(option)}
      </select>`
    : text
  return html`<div>
    <label for="${name}">${label}</label>
    ${control} ${wrong ? html`<span class="wrong" id="${name}-wrong">${wrong}</span>` : ''}
  </div>`
}

/** The error message above a form, also for forms that are sent by a script. */
export const notice = (...texts: string[]) =>
  html`<div class="notice" role="alert">${texts.map((text) => html`<div>${text}</div>`)}</div>`
