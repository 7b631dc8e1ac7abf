import { defineStore } from 'pinia'
import { isNumber, isText, isTextOrNull, shape } from '@/shell/guards/shape'
import type { FontPair } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isFontPair = shape<FontPair>({
  id: isNumber,
  name: isText,
  secondary_name: isTextOrNull,
  primary_font_face: isText,
  secondary_font_face: isTextOrNull,
  css_file_name: isText,
})

export const useFontsStore = defineStore('fonts', () => useListResource('fonts', isFontPair, catalogue))
