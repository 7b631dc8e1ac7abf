import { defineStore } from 'pinia'
import { isNumber, isText, nullable, shape } from '@/shell/guards/shape'
import type { RegistryLink } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'

const isRegistryLink = shape<RegistryLink>({
  id: isNumber,
  brand: nullable(isText),
  name: isText,
  link: isText,
})

export const useRegistryLinksStore = defineStore('registrylinks', () =>
  useListResource('registrylinks', isRegistryLink),
)
