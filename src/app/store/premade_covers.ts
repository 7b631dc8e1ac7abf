import { defineStore } from 'pinia'
import { isNumber, isText, shape } from '@/shell/guards/shape'
import type { PremadeCover } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isPremadeCover = shape<PremadeCover>({ id: isNumber, thumbnail_path: isText, image_path: isText })

export const usePremadeCoversStore = defineStore('premade_covers', () =>
  useListResource('premade_covers', isPremadeCover, catalogue),
)
