import { defineStore } from 'pinia'
import { isDesignCategory } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useThemeCategoriesStore = defineStore('theme_categories', () =>
  useListResource('theme_categories', isDesignCategory, catalogue),
)
