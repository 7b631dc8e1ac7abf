/*
 * Keeps the colour schemes as a catalogue list, with `isColorScheme` as the check of its entries.
 */
import { defineStore } from 'pinia'
import { isColorScheme } from '@/shell/records/designs'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useColorsStore = defineStore('colors', () => useListResource('colors', isColorScheme, catalogue))
