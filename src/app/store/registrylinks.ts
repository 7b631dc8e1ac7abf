import { defineStore } from 'pinia'
import type { RegistryLink } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'

export const useRegistryLinksStore = defineStore('registrylinks', () =>
  useListResource('registrylinks', [] as RegistryLink[]),
)
