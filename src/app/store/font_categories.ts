import { defineStore } from 'pinia'
import { isNumber, isText, shape } from '@/shell/guards/shape'
import type { DesignCategory } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isDesignCategory = shape<DesignCategory>({ id: isNumber, name: isText })

export const useFontCategoriesStore = defineStore('font_categories', () =>
  useListResource('font_categories', isDesignCategory, catalogue),
)
