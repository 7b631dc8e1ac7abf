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
 * The edits that each form has sent last. If the server has them, that is no change of the partner's. Noted by component,
 * because the couple can close a form and open it again before a late save is made.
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
  /** The last save, if `saved()` does not show it, as with a message: then what was sent counts as saved. */
  let unshown: { before: Values; sent: Values } | undefined
  /** The server may have stored the last save in another form, which has not been loaded yet. */
  let isJustSaved = false
  let isFilling = false

  function newestValues(): Values {
    const now = copyOf(saved())
    if (unshown && isSame(now, unshown.before)) return copyOf(unshown.sent)
    unshown = undefined
    return now
  }

  /** Whether the server has this value from the last save of this form. */
  function isOwn(path: string, value: unknown): boolean {
    const sent = valueAt(lastSent.get(component) ?? {}, path)
    return sent !== undefined && (isJustSaved || isSame(value, sent))
  }

  /** Merges the edits with `newest`. `replaced` has the partner's changes that an edit replaces, by field. */
  function merge(newest: Values) {
    const edited = copyOf(formData) as Values
    const replaced = new Map<string, unknown>()
    function isReplaced(path: string, value: unknown): boolean {
      if (isOwn(path, value)) return false
      replaced.set(path, value)
      return true
    }
    const merged = mergeEdits(base.value, edited, newest, isReplaced)
    const differs = (path: string, values: Values) =>
      !isSame(trimmed(valueAt(base.value, path)), trimmed(valueAt(values, path)))
    const isEdited = (path: string) => differs(path, edited)
    const isNew = (path: string) => differs(path, newest) && !isOwn(path, valueAt(newest, path))
    for (const { fields, name } of together) {
      const group = fields.flatMap((path) => fieldsIn(edited, path))
      if (!group.some(isNew)) continue
      if (name && isNew(name)) group.push(name)
      const others = group.filter((path) => isNew(path) && !isEdited(path))
      if (others.length === 0 || !group.some(isEdited)) continue
      for (const path of group) setValueAt(merged.values, path, valueAt(edited, path))
      for (const path of others) {
        setValueAt(merged.base, path, valueAt(base.value, path))
        replaced.set(path, valueAt(newest, path))
      }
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
    if (isUntouched || isJustSaved) known.set('', replaces?.(formData))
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

  /** The values of the last save are loaded now, so what is newer is the partner's. */
  function followRefresh() {
    const followed = follow()
    isJustSaved = false
    return followed
  }

  /** Prepares a save after `refresh`: `sent` has the edits, and the newest saved values everywhere else. */
  function startSave() {
    const { newest, replaced } = followRefresh()
    warn(replaced)
    const sent = copyOf(formData) as Values
    const before = copyOf(saved())
    const edited = editsIn(sent, newest)

    /** The sent values count as saved. What is typed meanwhile belongs to the next save. */
    function settle(): void {
      isJustSaved = true
      base.value = sent
      unshown = { before, sent }
      follow()
    }

    function send<Result>(
      save: (values: Values, edited: Partial<Values>) => Promise<Result>,
    ): Promise<Result> {
      lastSent.set(component, edited)
      return save(copyOf(sent), copyOf(edited))
    }

    /** For a photo: the couple can edit the form anew while it is saved, and the server gives it another value. */
    async function sendBeside(save: (values: Values, edited: Partial<Values>) => Promise<unknown>) {
      try {
        await send(save)
        isJustSaved = true
        void reload()
      } catch (error) {
        isJustSaved = error instanceof UnconfirmedError
      }
    }
    return { sent, send, sendBeside, settle }
  }

  /** After a save: shows the values in the form in which the server has stored them. */
  async function reload(): Promise<void> {
    try {
      await refresh()
      await nextTick()
      followRefresh()
    } catch (error) {
      console.debug('The values stay as they were sent:', error)
    }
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
