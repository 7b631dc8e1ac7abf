/*
 * Renders labelled form controls and their error messages as HTML strings, together with the
 * styles they rely on. `field` and `choice` take plain data and return markup; both pass `name`
 * and `wrong` to the same two helpers, so the attributes on a control and the message below it
 * refer to each other. Nothing is stored here: a caller that shows a form again has to pass the
 * earlier values and errors back in. Hono's `html` escapes interpolated strings and leaves nested
 * `html` results as they are, so texts can be passed in raw.
 */
import { html } from 'hono/html'

/** The form on pages that the mock server renders. */
export const formLook = html`<style>
  /* Visible on dark designs, too, and square where the design's buttons are. */
  main { --field-line: color-mix(in srgb, var(--site-ink, #2d3135) 28%, var(--site-card, #fff)); --field-radius: calc(var(--site-radius, 14px) * .7);
    --wrong: color-mix(in srgb, #b3372f, var(--site-ink, #b3372f)) }
  form { display: grid; gap: 1rem; margin: 0 var(--side); text-align: left; overflow-wrap: anywhere }
  label, legend { font-weight: 600 }
  fieldset { display: grid; gap: .75rem; min-width: 0; margin: 0; padding: 0; border: 0 }
  legend { margin-bottom: .5rem; padding: 0 }
  .way, .check { display: flex; gap: 12px; align-items: center; min-height: 44px }
  .way { padding: .6rem min(.9rem, 3.5vw); border: 1px solid var(--field-line); border-radius: var(--field-radius); cursor: pointer }
  .way:has(:checked) { border-color: var(--site-accent); background: var(--site-paper-alt) }
  .way small { display: block; color: var(--site-muted); font-weight: 400; font-size: .9rem }
  .way span { min-width: 0 }
  .check { font-weight: 400 }
  [type=radio], [type=checkbox] { flex: none; width: 20px; height: 20px; margin: 0; accent-color: var(--site-accent) }
  [type=radio]:not(:checked), [type=checkbox]:not(:checked) { appearance: none; border: 1px solid var(--site-muted); border-radius: 3px }
  [type=radio]:not(:checked) { border-radius: 50% }
  input:not([type=radio], [type=checkbox]), select, textarea { box-sizing: border-box; width: 100%; min-height: 46px;
    margin-top: .25rem; padding: .5rem min(.75rem, 3vw); border: 1px solid var(--field-line); border-radius: var(--field-radius); background: var(--site-card, #fff);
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
  /**
   * Serves as the control's `id` as well as its form name, so it must be unique on the page for
   * the label and the error message to find their control.
   */
  name: string
  label: string
  /**
   * In a select this is compared with the value of each option, not with its label.
   */
  value?: string
  /** The error message. */
  wrong?: string
  /**
   * `textarea` gives a text area; other values become the `type` of an input. It has no effect if
   * there are `choices`.
   */
  type?: string
  autocomplete?: string
  /**
   * 200 if omitted, for text areas too, so longer texts need their own limit.
   */
  maxlength?: number
  /**
   * Fields are required unless this is set.
   */
  isOptional?: boolean
  /** The options of a select, instead of free text; with a label if it differs from the value. */
  choices?: (string | [value: string, label: string])[]
}

/** Moves the focus to the first invalid field when the page opens. */
const invalid = (name: string, wrong?: string) =>
  wrong ? html`aria-invalid="true" aria-describedby="${name}-wrong" autofocus` : ''

/**
 * The id must stay `${name}-wrong`, because `aria-describedby` in `invalid` points to it. Without
 * an error nothing is rendered, and `invalid` leaves out the reference as well.
 */
const complaint = (name: string, wrong?: string) =>
  wrong ? html`<span class="wrong" id="${name}-wrong">${wrong}</span>` : ''

/**
 * Chooses the control in two steps: `choices` lead to a select, even if the list is empty, and
 * otherwise `type` decides between a text area and an input. The same attributes go to whichever
 * is chosen.
 */
export function field({ name, label, value = '', wrong, isOptional, choices, ...more }: Field) {
  const { type = 'text', autocomplete = 'off', maxlength = 200 } = more
  const attributes = html`id="${name}" name="${name}" maxlength="${maxlength}" autocomplete="${autocomplete}"
  ${isOptional ? '' : 'required'} ${invalid(name, wrong)}`
  // A plain string arrives here as a pair of itself: 'Blue' becomes ['Blue', 'Blue'], while ['b',
  // 'Blue'] submits `b` and shows Blue. The comparison is strict, so the value must match exactly.
  // A value that matches no option leaves the browser at the first one, which is blank.
  const option = ([key, text]: string[]) =>
    html`<option value="${key}" ${key === value ? 'selected' : ''}>${text}</option>`
  // The text area holds its value as content, since it has no `value` attribute. For a select this
  // markup is built but not used.
  const text =
    type === 'textarea'
      ? html`<textarea ${attributes}>${value}</textarea>`
      : html`<input type="${type}" value="${value}" ${attributes} />` // prettier-ignore
  const control = choices
    ? html`<select ${attributes}>
        ${['', ...choices].map((choice) => option(typeof choice === 'string' ? [choice, choice] : choice))}
      </select>`
    : text
  return html`<div>
    <label for="${name}">${label}</label>
    ${control} ${complaint(name, wrong)}
  </div>`
}

/**
 * One answer out of several. `value` is the way that is chosen at first; if it is missing or
 * matches none, no button is checked. The buttons share one `name`, so the browser allows a single
 * choice, and one message below them serves the whole group.
 */
interface Choice extends Pick<Field, 'name' | 'value' | 'wrong' | 'isOptional'> {
  legend: string
  ways: { value: string; label: string; hint?: string }[]
}

/** Radio buttons. */
export const choice = ({ name, legend, ways, value: chosen, wrong, isOptional }: Choice) =>
  html`<fieldset>
    <legend>${legend}</legend>
    ${ways.map(
      ({ value, label, hint }) =>
        html`<label class="way">
          <input
            type="radio"
            name="${name}"
            value="${value}"
            ${isOptional ? '' : 'required'}
            ${value === chosen ? 'checked' : ''}
            ${invalid(name, wrong)}
          />
          <span>${label}${hint && html`<small>${hint}</small>`}</span>
        </label>`,
    )}
    ${complaint(name, wrong)}
  </fieldset>`

/** The error message above a form, also for forms that are sent by a script. */
export const notice = (...texts: string[]) =>
  html`<div class="notice" role="alert">${texts.map((text) => html`<div>${text}</div>`)}</div>`
