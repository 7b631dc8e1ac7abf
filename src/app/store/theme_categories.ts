import { defineStore } from 'pinia'
import type { DesignCategory } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useThemeCategoriesStore = defineStore('theme_categories', () =>
  useListResource('theme_categories', [] as DesignCategory[], catalogue),
)
