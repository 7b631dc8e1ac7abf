import { defineStore } from 'pinia'
import { timeLimit } from '@/platform/timeLimit'
import { WrongAnswerError } from '@/shell/guards/shape'
import { isPremadeCover } from '@/shell/records/website'
import { WV } from '@/shell/session/wv'
import { TIME_LIMIT } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const addressOf = (path: string) => (WV.cdn ?? '') + path

/** Loaded from the host of static files, which must not receive the session's token. */
async function fetchCover(path: string): Promise<Blob> {
  const reply = await fetch(addressOf(path), { signal: timeLimit(TIME_LIMIT) })
  if (!reply.ok) throw new WrongAnswerError('a ready-made cover')
  return reply.blob()
}

export const usePremadeCoversStore = defineStore('premade_covers', () => ({
  ...useListResource('premade_covers', isPremadeCover, catalogue),
  addressOf,
  fetchCover,
}))
