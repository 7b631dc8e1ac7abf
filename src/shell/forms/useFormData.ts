import { useEventListener } from '@vueuse/core'
import { getCurrentInstance, nextTick, reactive, shallowRef, watch } from 'vue'
import { ConflictError, UnconfirmedError } from '../failures'
import { mergeEdits } from './keepEdits'
import { copyOf, editsIn, isPlain, isSame, setValueAt, trimmed, valueAt, type FieldPath } from './values'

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
   * first press of Save only says so. If reloading fails, nothing is sent. Runs again after a save, in the background,
   * because the server may store the values in another form.
   */
  refresh: () => Promise<unknown>
  /**
   * Groups of fields that make sense only together, such as an address: a new street must not get the postcode of the
   * old one. If both partners have changed a group, it is saved as it is here. The `name` of a place belongs to it only
   * if the partner has changed both.
   */
  together?: readonly { fields: readonly FieldPath<Values>[]; name?: FieldPath<Values> }[]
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
 * The edits that each form has sent last. If the server has just that, it is no change of the partner's, but the own one, whose
 * response got lost. Noted by component, because the couple can close the form and open it again meanwhile.
 */
const lastSent = new WeakMap<object, object>()

const isEmpty = (value: unknown) => String(value ?? '').trim() === ''

/** The paths of the single fields below a path. */
function fieldsIn(values: object, path = ''): string[] {
  const value = path ? valueAt(values, path) : values
  if (!isPlain(value)) return [path]
  return Object.keys(value).flatMap((key) => fieldsIn(values, path ? `${path}.${key}` : key))
}

/**
 * A three-way merge of what the fields show (`formData`), what the server holds now (`saved()`), and what it held when
 * they last showed it (`base`). A field is edited if it differs from `base`; the others follow the server. If the partner
 * changes an edited field, its `base` stays: the first press of Save says so, and who types the old value again gets the
 * partner's.
 */
export function useFormData<Values extends object>(
  { saved, refresh, together = [], replaces, whenReplaced }: DataOptions<Values>,
  onEdit: () => void,
) {
  const component = getCurrentInstance()?.type ?? {}
  const base = shallowRef(copyOf(saved()))
  const formData = reactive(copyOf(base.value)) as Values
  /** The partner's changes of which the couple was warned, by field. "" stands for what `replaces` returns. */
  let known = new Map([['', replaces?.(formData)]])
  /** Whether a newer value of a field is the own one, in the form in which the server has stored it. */
  let isOwn: (path: string) => boolean = () => false
  /** The last save, if `saved()` does not show it, as with a message: then what was sent counts as saved. */
  let unshown: { before: Values; sent: Values } | undefined
  let isFilling = false

  function newestValues(): Values {
    const now = copyOf(saved())
    if (unshown && isSame(now, unshown.before)) return copyOf(unshown.sent)
    unshown = undefined
    return now
  }

  /** Merges the edits with `newest`. `replaced` has the partner's changes that an edit replaces, by field. */
  function merge(newest: Values) {
    const edited = copyOf(formData) as Values
    const replaced = new Map<string, unknown>()
    function isReplaced(path: string, value: unknown): boolean {
      const sent = valueAt(lastSent.get(component) ?? {}, path)
      if (isOwn(path) || (sent !== undefined && isSame(value, sent))) return false
      replaced.set(path, value)
      return true
    }
    const merged = mergeEdits(base.value, edited, newest, isReplaced)
    const isChangedIn = (values: Values) => (path: string) =>
      !isSame(trimmed(valueAt(base.value, path)), trimmed(valueAt(values, path)))
    const [isEdited, isNew] = [isChangedIn(edited), isChangedIn(newest)]
    for (const { fields, name } of together) {
      const group = fields.flatMap((path) => fieldsIn(edited, path))
      if (!group.some(isNew) || group.some(isOwn)) continue
      if (name && isNew(name)) group.push(name)
      if (!group.some(isEdited)) continue
      const others = group.filter(
        (path) => isNew(path) && !isEdited(path) && isReplaced(path, valueAt(newest, path)),
      )
      if (others.length === 0) continue
      for (const path of group) setValueAt(merged.values, path, valueAt(edited, path))
      for (const path of others) setValueAt(merged.base, path, valueAt(base.value, path))
    }
    return { ...merged, replaced }
  }

  function fill(values: Values): void {
    isFilling = true
    for (const key of Object.keys(formData)) if (!(key in values)) Reflect.deleteProperty(formData, key)
    for (const [key, value] of Object.entries(values))
      if (!isSame(value, valueAt(formData, key))) setValueAt(formData, key, value)
    isFilling = false
  }

  /** Updates the form to what the server holds now. */
  function follow() {
    const newest = newestValues()
    const { values, replaced, ...merged } = merge(newest)
    base.value = merged.base
    fill(values)
    const isUntouched = isSame(trimmed(values), trimmed(base.value))
    if (isUntouched || isOwn('')) known.set('', replaces?.(formData))
    return { newest, replaced }
  }

  /** Throws if a save would replace what the couple does not know. The next attempt replaces it. */
  function warn(replaced: Map<string, unknown>): void {
    const now = new Map([...replaced, ['', replaces?.(formData)]])
    const unknown = [...now].filter(([path, value]) => !isEmpty(value) && !isSame(value, known.get(path)))
    known = now
    if (refresh === NOTHING_TO_REFRESH || unknown.length === 0) return
    throw new ConflictError(whenReplaced?.(unknown.map(([path]) => path)) ?? CHANGED_MEANWHILE)
  }

  /** Prepares a save after `refresh`: `sent` has the edits, and the newest saved values everywhere else. */
  function startSave() {
    const { newest, replaced } = follow()
    warn(replaced)
    const sent = copyOf(formData) as Values
    const edited = editsIn(sent, newest)
    const before = copyOf(saved())
    const isSent = (path: string) => path === '' || !isSame(valueAt(newest, path), valueAt(sent, path))

    /** The sent values count as saved. What is typed meanwhile belongs to the next save. */
    function settle(): void {
      isOwn = isSent
      base.value = sent
      unshown = { before, sent }
      follow()
    }

    async function send<Result>(
      save: (values: Values, edited: Partial<Values>) => Promise<Result>,
      whenSaved: () => unknown = settle,
    ): Promise<Result> {
      lastSent.set(component, edited)
      try {
        const result = await save(copyOf(sent), copyOf(edited))
        whenSaved()
        return result
      } catch (error) {
        // What `replaces` returns next may come from this save.
        isOwn = (path) => path === '' && error instanceof UnconfirmedError
        throw error
      }
    }

    /** For a photo: the couple can edit the form anew while it is saved, and the server gives it another value. */
    async function sendBeside(save: (values: Values, edited: Partial<Values>) => Promise<unknown>) {
      try {
        await send(save, () => (isOwn = isSent))
        void reload()
      } catch (error) {
        if (error instanceof UnconfirmedError) isOwn = isSent
      }
    }
    return { sent, send, sendBeside, settle }
  }

  /** After a save: shows the values in the form in which the server has stored them. */
  async function reload(): Promise<void> {
    const isLast = isOwn
    try {
      await refresh()
      await nextTick()
      follow()
    } catch (error) {
      console.debug('The values stay as they were sent:', error)
    }
    if (isOwn === isLast) isOwn = () => false
  }

  /** Shows the saved values, or `typed` ones, of which `known` were the saved values. */
  function reset(shown = copyOf(saved()), typed = shown): void {
    unshown = undefined
    base.value = shown
    fill(copyOf(typed))
    known = new Map([['', replaces?.(formData)]])
    follow()
  }

  watch(() => [copyOf(saved()), replaces?.(formData)], follow)
  watch(formData, () => isFilling || onEdit(), { flush: 'sync' })
  // Who has typed the old value again gets the partner's, but not while typing.
  useEventListener('focusout', follow)

  return { formData, base, startSave, reload, reset }
}
