import { defineStore } from 'pinia'
import type { PremadeCover } from '@/shell/records/website'
import { useListResource } from '../core/requests/useListResource'
import { catalogue } from '../core/requests/useResource'

export const usePremadeCovers = defineStore('premade_covers', () =>
  useListResource('premade_covers', [] as PremadeCover[], catalogue),
)
