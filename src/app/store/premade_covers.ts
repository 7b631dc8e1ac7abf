import { defineStore } from 'pinia'
import type { PremadeCover } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const usePremadeCoversStore = defineStore('premade_covers', () =>
  useListResource('premade_covers', [] as PremadeCover[], catalogue),
)
