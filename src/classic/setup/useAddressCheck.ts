import { onScopeDispose, reactive, watch } from 'vue'
import { expectShape, shape } from '@/shell/guards/shape'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import type { SetupAnswers } from '@/shell/records/classicSetup'
import { formClient } from '../shell/requests/clients'
import { getString } from '../shell/texts'
import { isValid } from './rules'

const TYPING_PAUSE = 500

const isVerdict = shape<{ status?: unknown; message?: unknown }>({})

/** Whether the page address is free, and a suggestion while there is none. Only the current address counts. */
export function useAddressCheck(answers: SetupAnswers) {
  const state = reactive({
    /** The check is still running. */
    blockSubmitHashLoading: false,
    /** The address was refused. */
    blockSubmitHashInvalid: false,
    /** What the service says about the address, as markup. */
    linkValidation: '',
  })
  const checks = useLatest()
  const suggestions = useLatest()
  let checkTimer: ReturnType<typeof setTimeout> | undefined
  let suggestTimer: ReturnType<typeof setTimeout> | undefined
  let suggested = answers.path

  async function testHash(address: string): Promise<void> {
    try {
      const request = formClient.post<unknown>('/SendInfo/testpublish_spa?j=1', { txt_publishurl: address })
      const reply = await checks.latest(request)
      if (reply === OUTDATED) return
      const { status, message } = expectShape(reply.data, isVerdict, 'a verdict on a page address')
      state.blockSubmitHashInvalid = status !== 'success'
      state.linkValidation =
        typeof message === 'string' && message ? message : getString('js_error_try_again')
    } catch (error) {
      console.error(error)
      state.linkValidation = getString('js_error_try_again')
    }
    state.blockSubmitHashLoading = false
  }

  function startCheck(address: string): void {
    clearTimeout(suggestTimer)
    clearTimeout(checkTimer)
    checks.forget()
    const isPossible = address !== '' && isValid('path', address)
    Object.assign(state, {
      blockSubmitHashLoading: isPossible,
      blockSubmitHashInvalid: false,
      linkValidation: '',
    })
    if (!isPossible) return
    if (address === suggested) void testHash(address)
    else checkTimer = setTimeout(() => void testHash(address), TYPING_PAUSE)
  }

  /** Asks for a suggestion. It is dropped when the couple has meanwhile typed an address of its own. */
  async function generateHashtag(): Promise<void> {
    clearTimeout(suggestTimer)
    const { names1: n1, names2: n2, date: d, path: h } = answers
    const options = { params: { n1, n2, d, h }, responseType: 'text' } as const
    try {
      const reply = await suggestions.latest(formClient.get<unknown>('/SendInfo/gethashtag', options))
      if (reply === OUTDATED) return
      const address = typeof reply.data === 'string' ? reply.data.trim() : ''
      if (!address || !isValid('path', address) || answers.path !== h) return
      answers.path = suggested = address
    } catch (error) {
      console.error(error)
    }
  }

  function suggestSoon(): void {
    clearTimeout(suggestTimer)
    const { names1, names2, date, path } = answers
    if (names1 && names2 && date && !path) {
      suggestTimer = setTimeout(() => void generateHashtag(), TYPING_PAUSE)
    }
  }

  watch(() => answers.path, startCheck, { immediate: true, flush: 'sync' })
  watch(() => [answers.names1, answers.names2, answers.date], suggestSoon)
  onScopeDispose(() => {
    clearTimeout(checkTimer)
    clearTimeout(suggestTimer)
  })

  return { state, generateHashtag }
}
