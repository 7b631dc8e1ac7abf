import { defineStore } from 'pinia'
import { isRegistryLink } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'

export const useRegistryLinksStore = defineStore('registrylinks', () =>
  useListResource('registrylinks', isRegistryLink),
)
