/*
 * Defines what counts as a posted update and hands that check to the shared list resource, which
 * does the loading.
 */
import { defineStore } from 'pinia'
import {
  isIdOrNull,
  isText,
  isTextOrNull,
  shape,
  shownListOf,
  where,
  type Checked,
} from '@/shell/guards/shape'
import { useListResource } from '../requests/useListResource'

const isThread = shape({
  /** Either can be missing. */
  id: isIdOrNull,
  threadId: isIdOrNull,
  message: isText,
  fullImage: isTextOrNull,
  friendlyTime: isText,
  comments: shownListOf(shape({ fbfName: isText, fblName: isText, message: isText })),
})
export type SiteUpdate = Checked<typeof isThread>

/**
 * An empty message with a null image fails; either one alone is enough.
 */
const hasContent = ({ message, fullImage }: SiteUpdate) => Boolean(message || fullImage)

/** The updates that the couple has posted. */
export const useBridgeThreadStore = defineStore('bridge_thread', () =>
  useListResource('bridge_thread', where(isThread, hasContent)),
)
