import { hasError, RefusedError } from '@/shell/failures'
import { readAs, isRecord, isText, listOf, shape } from '@/shell/guards/shape'
import { formClient } from '../../../shell/requests/clients'

export interface FoundPicture {
  id: string
  thumbnail: string
  /** The URL of the picture. */
  link: string
}

interface Item {
  link: string
  image: { thumbnailLink: string }
}

const areItems = listOf(shape<Item>({ link: isText, image: shape<Item['image']>({ thumbnailLink: isText }) }))

/** Searches pictures on the web. */
export async function searchPictures(query: string): Promise<FoundPicture[]> {
  const { data } = await formClient.get<unknown>('/SendInfo/itemimagesearch', { params: { j: 1, q: query } })
  const reply = readAs(data, isRecord, 'found pictures')
  if (hasError(reply)) throw new RefusedError(reply)
  const items = readAs(reply.items ?? [], areItems, 'found pictures')
  return items.map(({ link, image }, index) => ({
    id: `${index} ${link}`,
    thumbnail: image.thumbnailLink,
    link,
  }))
}
