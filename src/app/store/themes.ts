import { defineStore } from 'pinia'
import { isTheme } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useThemesStore = defineStore('themes', () => useListResource('themes', isTheme, catalogue))
