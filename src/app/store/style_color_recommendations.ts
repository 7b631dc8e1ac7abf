import { defineStore } from 'pinia'
import { isStyleColorRecommendation } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useStyleColorRecommendationsStore = defineStore('style_color_recommendations', () =>
  useListResource('style_color_recommendations', isStyleColorRecommendation, catalogue),
)
