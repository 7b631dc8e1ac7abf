import { useEventListener, watchIgnorable } from '@vueuse/core'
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

const CHANGED_MEANWHILE =
  'Not saved yet: this has been changed in the meantime. Save again to replace it with your version.'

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
 * A three-way merge of what the fields show (`formData`), what the server holds now (`newest`), and what it held when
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
  let newest = base.value
  /** The partner's changes of which the couple knows, by field. "" stands for what `replaces` returns. */
  let known = new Map([['', replaces?.(formData)]])
  /** The next load brings the last save, which the server may have stored in a form of its own. */
  let expectsOwn = false
  const { ignoreUpdates } = watchIgnorable(formData, onEdit, { flush: 'sync' })

  /** Whether the server has this value from the last save of this form. */
  function isOwn(path: string, value: unknown): boolean {
    const sent = valueAt(lastSent.get(component) ?? {}, path)
    return sent !== undefined && (expectsOwn || isSame(value, sent))
  }

  function fill(values: Values): void {
    ignoreUpdates(() => {
      for (const key of Object.keys({ ...formData, ...values }))
        if (!isSame(valueAt(values, key), valueAt(formData, key)))
          setValueAt(formData, key, valueAt(values, key))
    })
  }

  /** Updates the form to what the server holds now. Returns the partner's changes that an edit replaces, by field. */
  function follow(): Map<string, unknown> {
    const edited = copyOf(formData) as Values
    const newer = copyOf(newest)
    const replaced = new Map<string, unknown>()
    const differs = (path: string, one: Values, other: Values) =>
      !isSame(trimmed(valueAt(one, path)), trimmed(valueAt(other, path)))
    const isEdited = (path: string) => differs(path, base.value, edited)
    const isTheirs = (path: string) =>
      differs(path, base.value, newest) &&
      differs(path, edited, newest) &&
      !isOwn(path, valueAt(newest, path))

    // If both have changed a group, the partner's part of it is left out of the merge.
    for (const { fields, name } of together) {
      const group = fields.flatMap((path) => fieldsIn(edited, path))
      if (name && isTheirs(name) && group.some(isTheirs)) group.push(name)
      const theirs = group.filter(isTheirs)
      if (!group.some(isEdited) || theirs.every(isEdited)) continue
      for (const path of theirs) {
        replaced.set(path, valueAt(newest, path))
        setValueAt(newer, path, valueAt(base.value, path))
      }
    }
    const merged = mergeEdits(base.value, edited, newer, (path, value) => {
      const isReplaced = !isOwn(path, value)
      if (isReplaced) replaced.set(path, value)
      return isReplaced
    })
    base.value = merged.base
    fill(merged.values)
    const isUntouched = isSame(trimmed(merged.values), trimmed(merged.base))
    if (isUntouched || expectsOwn) known.set('', replaces?.(formData))
    return replaced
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
    const replaced = follow()
    expectsOwn = false
    warn(replaced)
    const sent = copyOf(formData) as Values
    const before = copyOf(saved())
    const edited = editsIn(sent, newest)

    function send<Result>(
      save: (values: Values, edited: Partial<Values>) => Promise<Result>,
    ): Promise<Result> {
      lastSent.set(component, edited)
      return save(copyOf(sent), copyOf(edited))
    }

    /** The sent values count as saved. What is typed meanwhile belongs to the next save. */
    function settle(): void {
      const now = copyOf(saved())
      base.value = sent
      // `saved()` does not show everything that was sent, such as a message.
      newest = isSame(now, before) ? sent : now
      follow()
    }
    /** For a photo: the couple can edit the form anew while it is saved, and the server gives it another value. */
    const sendBeside = (save: Parameters<typeof send>[0]) =>
      send(save).then(reload, (error) => void (expectsOwn = error instanceof UnconfirmedError))

    return { sent, send, sendBeside, settle }
  }

  /** After a save: shows the values in the form in which the server has stored them. */
  async function reload(): Promise<void> {
    expectsOwn = true
    try {
      await refresh()
      await nextTick()
      follow()
    } catch (error) {
      console.debug('The values stay as they were sent:', error)
    } finally {
      expectsOwn = false
    }
  }

  /** Shows the saved values, or `typed` ones, of which `known` were the saved values. */
  function reset(shown = copyOf(saved()), typed = shown): void {
    newest = copyOf(saved())
    base.value = shown
    fill(copyOf(typed))
    known = new Map([['', replaces?.(formData)]])
    follow()
  }

  watch(
    () => copyOf(saved()),
    (now, before) => {
      // A reload that brings nothing new does not undo what was sent.
      if (!isSame(now, before)) newest = now
      follow()
    },
  )
  watch(() => replaces?.(formData), follow)
  // Who has typed the old value again gets the partner's, but not while typing.
  useEventListener('focusout', follow)

  return { formData, base, startSave, reload, reset }
}
