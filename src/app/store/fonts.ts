import { defineStore } from 'pinia'
import type { FontPair } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useFontsStore = defineStore('fonts', () => useListResource('fonts', [] as FontPair[], catalogue))
