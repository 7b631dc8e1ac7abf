import { defineStore } from 'pinia'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'
import { isDesignCategory } from '../rules/designCategory'

export const useFontCategoriesStore = defineStore('font_categories', () =>
  useListResource('font_categories', isDesignCategory, catalogue),
)
