/*
 * Keeps the colour categories for designs as a catalogue list, with `isDesignCategory` as the
 * check of its entries.
 */
import { defineStore } from 'pinia'
import { isDesignCategory } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useColorCategoriesStore = defineStore('color_categories', () =>
  useListResource('color_categories', isDesignCategory, catalogue),
)
