import { defineStore } from 'pinia'
import { isAnything, isNumber, shape } from '@/shell/guards/shape'
import type { StyleColorRecommendation } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isStyleColorRecommendation = shape<StyleColorRecommendation>({
  id: isAnything,
  style_id: isNumber,
  color_id: isNumber,
})

export const useStyleColorRecommendationsStore = defineStore('style_color_recommendations', () =>
  useListResource('style_color_recommendations', isStyleColorRecommendation, catalogue),
)
