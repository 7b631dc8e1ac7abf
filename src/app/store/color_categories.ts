import { defineStore } from 'pinia'
import type { DesignCategory } from '@/shell/records/website'
import { useListResource } from '../core/requests/useListResource'
import { catalogue } from '../core/requests/useResource'

export const useColorCategories = defineStore('color_categories', () =>
  useListResource('color_categories', [] as DesignCategory[], catalogue),
)
