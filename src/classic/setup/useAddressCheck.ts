import { useTimeoutFn } from '@vueuse/core'
import { reactive, watch } from 'vue'
import { readAs, isText, nullable, shape } from '@/shell/guards/shape'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import type { SetupAnswers } from '@/shell/records/classicSetup'
import { formClient } from '../shell/requests/clients'
import { getString } from '../shell/texts'
import { isValid } from './rules'

const TYPING_PAUSE = 500

const isVerdict = shape<{ status: string; message: string | null }>({
  status: isText,
  message: nullable(isText),
})

/** Checks whether the page's URL is available, and suggests one if it is empty. Outdated responses are ignored. */
export function useAddressCheck(answers: SetupAnswers) {
  const state = reactive({
    /** The check is still running. */
    blockSubmitHashLoading: false,
    /** The URL was rejected. */
    blockSubmitHashInvalid: false,
    /** The server's message about the URL, as markup. */
    linkValidation: '',
  })
  const checks = useLatest()
  const suggestions = useLatest()
  const checkSoon = useTimeoutFn(testHash, TYPING_PAUSE, { immediate: false })
  const suggestion = useTimeoutFn(generateHashtag, TYPING_PAUSE, { immediate: false })
  let suggested = answers.path

  async function testHash(address: string): Promise<void> {
    try {
      const request = formClient.post<unknown>('/SendInfo/testpublish_spa?j=1', { txt_publishurl: address })
      const reply = await checks.latest(request)
      if (reply === OUTDATED) return
      const { status, message } = readAs(reply.data, isVerdict, 'a verdict on a page address')
      state.blockSubmitHashInvalid = status !== 'success'
      state.linkValidation = message || getString('js_error_try_again')
    } catch (error) {
      console.error(error)
      state.linkValidation = getString('js_error_try_again')
    }
    state.blockSubmitHashLoading = false
  }

  function startCheck(address: string): void {
    suggestion.stop()
    checkSoon.stop()
    checks.forget()
    const isPossible = address !== '' && isValid('path', address)
    Object.assign(state, {
      blockSubmitHashLoading: isPossible,
      blockSubmitHashInvalid: false,
      linkValidation: '',
    })
    if (!isPossible) return
    if (address === suggested) void testHash(address)
    else checkSoon.start(address)
  }

  /** Requests a suggestion. It is ignored if the couple has typed a URL meanwhile. */
  async function generateHashtag(): Promise<void> {
    suggestion.stop()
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
    suggestion.stop()
    const { names1, names2, date, path } = answers
    if (names1 && names2 && date && !path) suggestion.start()
  }

  watch(() => answers.path, startCheck, { immediate: true, flush: 'sync' })
  watch(() => [answers.names1, answers.names2, answers.date], suggestSoon)

  return { state, generateHashtag }
}
