import { defineStore } from 'pinia'
import { isNumber, isText, nullable, shape } from '@/shell/guards/shape'
import type { Theme } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isTheme = shape<Theme>({
  id: isNumber,
  name: isText,
  thumbnail_url: nullable(isText),
  style_id: isNumber,
  color_id: isNumber,
  font_id: isNumber,
})

export const useThemesStore = defineStore('themes', () => useListResource('themes', isTheme, catalogue))
