import { defineStore } from 'pinia'
import type { DesignCategory } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useFontCategoriesStore = defineStore('font_categories', () =>
  useListResource('font_categories', [] as DesignCategory[], catalogue),
)
