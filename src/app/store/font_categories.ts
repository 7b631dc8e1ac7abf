/*
 * Loads the categories of fonts from the catalogue as a plain list resource, without additions.
 */
import { defineStore } from 'pinia'
import { isDesignCategory } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useFontCategoriesStore = defineStore('font_categories', () =>
  useListResource('font_categories', isDesignCategory, catalogue),
)
