import { defineStore } from 'pinia'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'
import { isDesignCategory } from '../rules/designCategory'

export const useColorCategoriesStore = defineStore('color_categories', () =>
  useListResource('color_categories', isDesignCategory, catalogue),
)
