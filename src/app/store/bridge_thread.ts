import { defineStore } from 'pinia'
import { isNumber, isText, listOf, nullable, partlyChecked } from '@/shell/guards/shape'
import type { UpdateComment, UpdateThread } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'

const isThread = partlyChecked<UpdateThread>({
  id: isNumber,
  message: isText,
  fullImage: nullable(isText),
  comments: listOf(partlyChecked<UpdateComment>({ message: isText })),
})

/** The updates that the couple has posted. */
export const useBridgeThreadStore = defineStore('bridge_thread', () =>
  useListResource('bridge_thread', isThread),
)
