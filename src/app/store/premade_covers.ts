import { defineStore } from 'pinia'
import { timeLimit } from '@/platform/timeLimit'
import { isNumber, isText, shape, WrongAnswerError } from '@/shell/guards/shape'
import type { PremadeCover } from '@/shell/records/website'
import { WV } from '@/shell/session/wv'
import { TIME_LIMIT } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isPremadeCover = shape<PremadeCover>({ id: isNumber, thumbnail_path: isText, image_path: isText })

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
