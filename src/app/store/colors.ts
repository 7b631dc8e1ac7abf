import { defineStore } from 'pinia'
import { isAnything, isNumber, isText, nullable, shape } from '@/shell/guards/shape'
import type { ColorScheme } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isColorScheme = shape<ColorScheme>({
  id: isNumber,
  name: isText,
  label_color: isText,
  text_color: isText,
  css_file_name: isText,
  active: isAnything,
  sort_order: nullable(isNumber),
})

export const useColorsStore = defineStore('colors', () => useListResource('colors', isColorScheme, catalogue))
