import { defineStore } from 'pinia'
import type { Theme } from '@/shell/records/website'
import { useListResource } from '../core/useListResource'
import { catalogue } from '../core/useResource'

export const useThemes = defineStore('themes', () =>
  useListResource('themes', [] as Theme[], catalogue('themes')),
)
