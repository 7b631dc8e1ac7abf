import { defineStore } from 'pinia'
import { isNumber, isText, nullable, shape } from '@/shell/guards/shape'
import type { SiteStyle } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isSiteStyle = shape<SiteStyle>({
  id: isNumber,
  name: isText,
  thumbnail_url: nullable(isText),
  css_file_name: isText,
})

export const useStylesStore = defineStore('styles', () => useListResource('styles', isSiteStyle, catalogue))
