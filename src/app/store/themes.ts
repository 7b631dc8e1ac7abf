import { defineStore } from 'pinia'
import type { Theme } from '@/shell/records/website'
import { useListResource } from '../core/requests/useListResource'
import { catalogue } from '../core/requests/useResource'

export const useThemes = defineStore('themes', () => useListResource('themes', [] as Theme[], catalogue))
