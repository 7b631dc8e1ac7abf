import { defineStore } from 'pinia'
import { isSiteStyle } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useStylesStore = defineStore('styles', () => useListResource('styles', isSiteStyle, catalogue))
