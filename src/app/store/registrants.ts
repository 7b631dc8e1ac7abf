import { defineStore } from 'pinia'
import { isText, nullable, shape, type Check } from '@/shell/guards/shape'
import type { Registrant } from '@/shell/records/contact'
import { useListResource } from '../requests/useListResource'

const isRegistrant = shape({ fname: nullable(isText) }) as Check<Registrant>

export const useRegistrantsStore = defineStore('registrants', () =>
  useListResource('registrants', isRegistrant),
)
