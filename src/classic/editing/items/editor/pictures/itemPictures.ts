import { readAs, WrongAnswerError } from '@/shell/guards/shape'
import { areStockPictures } from '@/shell/records/itemPictures'
import { App } from '../../../../shell/app'
import { formClient } from '../../../../shell/requests/clients'
import { uploadedRegItemImages } from '../../../../shell/tools/pictures'

let loading: Promise<void> | undefined

async function requestStockPictures(): Promise<void> {
  const { data } = await formClient.get<unknown>('/SendInfo/fetch_common_regitem_images?j=1')
  App.userData.registryItemImages = readAs(data, areStockPictures, 'the pictures for items')
}

/** The stock pictures, loaded once per page. */
export async function ensureStockPictures(): Promise<void> {
  // A server may send them empty.
  if (Object.keys(App.userData.registryItemImages ?? {}).length) return
  loading ??= requestStockPictures().finally(() => (loading = undefined))
  await loading
}

function addressesIn(markup: string): Record<string, string> {
  const { documentElement } = new DOMParser().parseFromString(markup, 'application/xml')
  if (documentElement.localName !== 'itemimages') throw new WrongAnswerError('the list of uploaded pictures')
  const pictures = [...documentElement.querySelectorAll(':scope > uploaded > itemimage')]
  return Object.fromEntries(
    pictures.map((picture) => [picture.getAttribute('id') ?? '', picture.getAttribute('url') ?? '']),
  )
}

let requests = 0
let takenFrom = 0

/** Reloads the couple's uploads. After an error the old ones stay. */
export async function refreshUploadedPictures(): Promise<void> {
  const number = ++requests
  const { data } = await formClient.get<string>('/GetItemImagesUploaded.xml', { responseType: 'text' })
  if (number < takenFrom) return
  uploadedRegItemImages.value = addressesIn(data)
  takenFrom = number
}
