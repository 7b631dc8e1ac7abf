import { defineStore } from 'pinia'
import { isNumber, isNumeric, isText, nullable, shape } from '@/shell/guards/shape'
import type { Theme } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isTheme = shape<Theme>({
  id: isNumber,
  name: isText,
  thumbnail_url: nullable(isText),
  style_id: isNumeric,
  color_id: isNumeric,
  font_id: isNumeric,
})

export const useThemesStore = defineStore('themes', () => useListResource('themes', isTheme, catalogue))
