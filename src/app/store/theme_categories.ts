import { defineStore } from 'pinia'
import { isNumber, isText, shape } from '@/shell/guards/shape'
import type { DesignCategory } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isDesignCategory = shape<DesignCategory>({ id: isNumber, name: isText })

export const useThemeCategoriesStore = defineStore('theme_categories', () =>
  useListResource('theme_categories', isDesignCategory, catalogue),
)
