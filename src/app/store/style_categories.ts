import { defineStore } from 'pinia'
import type { DesignCategory } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useStyleCategoriesStore = defineStore('style_categories', () =>
  useListResource('style_categories', [] as DesignCategory[], catalogue),
)
