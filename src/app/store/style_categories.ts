import { defineStore } from 'pinia'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'
import { isDesignCategory } from '../rules/designCategory'

export const useStyleCategoriesStore = defineStore('style_categories', () =>
  useListResource('style_categories', isDesignCategory, catalogue),
)
