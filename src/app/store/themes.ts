import { defineStore } from 'pinia'
import type { Theme } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useThemesStore = defineStore('themes', () => useListResource('themes', [] as Theme[], catalogue))
