import { defineStore } from 'pinia'
import type { FontPair } from '@/shell/records/website'
import { useListResource } from '../core/useListResource'
import { catalogue } from '../core/useResource'

export const useFonts = defineStore('fonts', () =>
  useListResource('fonts', [] as FontPair[], catalogue('fonts')),
)
