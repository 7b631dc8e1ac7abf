import { defineStore } from 'pinia'
import type { DesignCategory } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useColorCategoriesStore = defineStore('color_categories', () =>
  useListResource('color_categories', [] as DesignCategory[], catalogue),
)
