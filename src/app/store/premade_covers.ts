import { defineStore } from 'pinia'
import type { PremadeCover } from '@/shell/records/website'
import { useListResource } from '../core/useListResource'
import { catalogue } from '../core/useResource'

export const usePremadeCovers = defineStore('premade_covers', () =>
  useListResource('premade_covers', [] as PremadeCover[], catalogue('premade_covers')),
)
