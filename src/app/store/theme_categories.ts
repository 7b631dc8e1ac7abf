import { defineStore } from 'pinia'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'
import { isDesignCategory } from '../rules/designCategory'

export const useThemeCategoriesStore = defineStore('theme_categories', () =>
  useListResource('theme_categories', isDesignCategory, catalogue),
)
