import { defineStore } from 'pinia'
import { isDesignCategory } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useStyleCategoriesStore = defineStore('style_categories', () =>
  useListResource('style_categories', isDesignCategory, catalogue),
)
