import { defineStore } from 'pinia'
import type { DesignCategory } from '@/shell/records/website'
import { useListResource } from '../core/requests/useListResource'
import { catalogue } from '../core/requests/useResource'

export const useFontCategories = defineStore('font_categories', () =>
  useListResource('font_categories', [] as DesignCategory[], catalogue),
)
