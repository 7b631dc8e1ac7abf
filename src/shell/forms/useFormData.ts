import { getCurrentInstance, nextTick, reactive, shallowRef, watch } from 'vue'
import { ConflictError, UnconfirmedError } from '../failures'
import { isEntryList, keepEdits } from './keepEdits'
import {
  copyOf,
  editsIn,
  isPlain,
  isSame,
  mapLeaves,
  plain,
  setValueAt,
  trimmed,
  valueAt,
  type FieldPath,
} from './values'

/** The `refresh` of a form that changes nothing saved: it adds something new, sends a message, or asks a question. */
export const NOTHING_TO_REFRESH = async (): Promise<void> => undefined

export interface DataOptions<Values> {
  /**
   * The saved values, or the initial values of something new. The form follows their changes and never modifies them.
   */
  saved: () => Values
  /**
   * Reloads the saved values before each save, because the partner may have changed them on another phone. Only the
   * fields that were edited here replace them, and if that would replace something that the couple has not seen, the
   * first press of Save only says so. If reloading fails, nothing is sent.
   */
  refresh: () => Promise<unknown>
  /**
   * Groups of fields that make sense only together, such as an address: a new street must not get the postcode of the
   * old one. If the partner has changed other fields of a group than those that were edited here, it is saved as it is
   * here.
   */
  together?: readonly (readonly FieldPath<Values>[])[]
  /**
   * A saved value that the form replaces without showing it, such as the end of a bank account. Empty if the typed values
   * replace nothing.
   */
  replaces?: (formData: Values) => unknown
  /** The message before the partner's change of `fields` is replaced. What `replaces` returns has the name "". */
  whenReplaced?: (fields: string[]) => string | undefined
}

const CHANGED_MEANWHILE = 'This has been changed in the meantime. Save again to replace it.'

/**
 * The newest save of each form whose outcome is unknown: a newer saved value may be its own. Forms are noted by their
 * components, because the couple can close a form and open it again meanwhile.
 */
const inDoubt = new WeakMap<object, object>()

/** In milliseconds: longer than an upload may take. Then a newer saved value is the partner's again. */
const DOUBT_LASTS = 240_000

/** The same for every form in which the server may store a value: "05" as 5, "Ana@Mail.example " in lower case. */
const essence = (value: unknown) =>
  mapLeaves(plain(value), (leaf) => {
    if (typeof leaf !== 'string' || leaf === '') return leaf
    return Number.isNaN(Number(leaf)) ? leaf.toLowerCase().replace(/[\s\p{P}]/gu, '') : String(Number(leaf))
  })
const isAlike = (one: unknown, other: unknown) => isSame(essence(one), essence(other))

const isEmpty = (value: unknown) => String(value ?? '').trim() === ''

/** The paths of the single fields below a path. */
function fieldsIn(values: object, path = ''): string[] {
  const value = path ? valueAt(values, path) : values
  if (!isPlain(value)) return [path]
  return Object.keys(value).flatMap((key) => fieldsIn(values, path ? `${path}.${key}` : key))
}

/**
 * The typed and the saved values. Saved values that arrive later update only the fields that were not edited.
 *
 * - `formData` is what the fields show, `savedData` what counts as saved. They differ in what was edited here.
 * - `arrived` is the last result of `saved()`. It can be older than `savedData`, which has the values of a successful
 *   save at once. Only what differs from `arrived` is news from the server.
 * - `seen` is the saved value of each field that the couple has seen. A newer one is replaced only after a warning.
 * - `inDoubt` has the forms with a save that may have been made. What arrives then may be their own, so it counts as
 *   seen.
 */
export function useFormData<Values extends object>(
  { saved, refresh, together = [], replaces, whenReplaced }: DataOptions<Values>,
  onEdit: () => void,
) {
  const component = getCurrentInstance()?.type ?? {}
  let arrived = copyOf(saved())
  const savedData = shallowRef(arrived)
  const formData = reactive(copyOf(arrived)) as Values
  /** The saved value of each field that the couple has seen last. */
  let seen = savedFields()
  let isFilling = false

  /** Without the lists that are merged entry by entry. */
  function savedFields(): Map<string, unknown> {
    const fields = fieldsIn(savedData.value).map((path) => [path, valueAt(savedData.value, path)] as const)
    return new Map([...fields.filter(([, value]) => !isEntryList(value)), ['', replaces?.(formData)]])
  }

  /** A field that was not edited shows its saved value. */
  function look(): void {
    const fields = savedFields()
    const isEdited = (path: string) => path && !isAlike(fields.get(path), valueAt(formData, path))
    const edited = new Set([...fields.keys()].filter(isEdited))
    if (edited.size > 0) edited.add('')
    for (const [path, value] of fields) if (inDoubt.has(component) || !edited.has(path)) seen.set(path, value)
  }

  /** Throws if the values would replace what the couple has not seen. The next attempt replaces it. */
  function warn(values: Values): void {
    const fields = savedFields()
    const unseen = [...fields].filter(
      ([path, value]) =>
        !isEmpty(value) && !isAlike(value, seen.get(path)) && !isAlike(value, valueAt(values, path)),
    )
    seen = fields
    if (refresh === NOTHING_TO_REFRESH || unseen.length === 0) return
    throw new ConflictError(whenReplaced?.(unseen.map(([path]) => path)) ?? CHANGED_MEANWHILE)
  }

  /** Like `keepEdits`, but fields that belong together never mix edited values with newer ones of other fields. */
  function merge(origin: Values, edited: Values, newer: Values): Values {
    const merged = keepEdits(origin, edited, newer)
    const isChangedIn = (values: Values, path: string) =>
      !isSame(trimmed(valueAt(origin, path)), trimmed(valueAt(values, path)))
    for (const fields of together) {
      const paths = fields.flatMap((path) => fieldsIn(edited, path))
      const isEdited = paths.some((path) => isChangedIn(edited, path))
      const isMixed = paths.some((path) => !isChangedIn(edited, path) && isChangedIn(newer, path))
      if (isEdited && isMixed)
        for (const path of fields) setValueAt(merged, path, copyOf(valueAt(edited, path)))
    }
    return merged
  }

  function fill(values: Values): void {
    isFilling = true
    for (const key of Object.keys(formData)) if (!(key in values)) Reflect.deleteProperty(formData, key)
    Object.assign(formData, values)
    isFilling = false
  }

  function takeSaved(origin: Values, values: Values): void {
    savedData.value = values
    fill(merge(origin, formData, values))
  }

  /** Updates the form if the saved values have changed. */
  function follow(): void {
    const values = copyOf(saved())
    if (!isSame(values, arrived)) {
      const known = merge(arrived, values, savedData.value)
      arrived = values
      takeSaved(savedData.value, known)
    }
    look()
  }

  /** Remembers what is edited now. What is typed later belongs to the next save. */
  function editsToSend() {
    const origin = savedData.value
    const typed = copyOf(formData)

    /**
     * The values to send: the edits, and the newest saved values everywhere else. `settle` is for a save that is known to
     * be made only later.
     */
    function onTopOfSaved() {
      follow()
      const sent = merge(origin, typed, savedData.value)
      warn(sent)
      const before = arrived
      // What was typed counts even if the record seems to have it: it can be older than the last save.
      const names = Object.keys({ ...editsIn(typed, origin), ...editsIn(sent, before) })
      const endDoubt = () => inDoubt.get(component) === sent && inDoubt.delete(component)
      function settle(): void {
        endDoubt()
        arrived = copyOf(saved())
        // The sent values count as saved, unless the server's own version has arrived meanwhile.
        takeSaved(sent, merge(before, arrived, sent))
        seen = savedFields()
      }
      async function send<Result>(
        save: (values: Values, edited: Partial<Values>) => Promise<Result>,
        whenSaved: () => unknown = settle,
      ): Promise<Result> {
        inDoubt.set(component, sent)
        try {
          const edited = Object.entries(copyOf(sent)).filter(([name]) => names.includes(name))
          const result = await save(copyOf(sent), Object.fromEntries(edited) as Partial<Values>)
          await whenSaved()
          return result
        } catch (error) {
          if (error instanceof UnconfirmedError) setTimeout(endDoubt, DOUBT_LASTS)
          else endDoubt()
          throw error
        }
      }
      /** For a save that continues while the couple may already edit the form anew. */
      const sendBeside = (save: (values: Values, edited: Partial<Values>) => Promise<unknown>) =>
        send(save, async () => {
          await nextTick()
          follow()
          endDoubt()
        })
      return { values: sent, send, sendBeside, settle }
    }
    return { onTopOfSaved }
  }

  /** Shows the saved values, or `typed` ones, of which `known` were the saved values. */
  function reset(known = copyOf(saved()), typed = known): void {
    arrived = savedData.value = known
    fill(copyOf(typed))
    seen = savedFields()
    follow()
  }

  watch(() => [copyOf(saved()), replaces?.(formData)], follow)
  watch(formData, () => isFilling || onEdit(), { flush: 'sync' })

  return { formData, savedData, editsToSend, reset }
}
