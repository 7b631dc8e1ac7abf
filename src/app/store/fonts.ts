/*
 * Loads the font pairs from the catalogue as a plain list resource.
 */
import { defineStore } from 'pinia'
import { isFontPair } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useFontsStore = defineStore('fonts', () => useListResource('fonts', isFontPair, catalogue))
