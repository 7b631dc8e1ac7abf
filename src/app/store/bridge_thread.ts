import { defineStore } from 'pinia'
import { isNumber, isText, listOf, nullable, shape } from '@/shell/guards/shape'
import type { UpdateComment, UpdateThread } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'

const isThread = shape<UpdateThread>({
  id: isNumber,
  message: isText,
  fullImage: nullable(isText),
  comments: listOf(shape<UpdateComment>({ message: isText })),
})

/** The updates that the couple has posted. */
export const useBridgeThreadStore = defineStore('bridge_thread', () =>
  useListResource('bridge_thread', isThread),
)
