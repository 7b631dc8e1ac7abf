import { App } from '../app'

interface PicturedCard {
  brandId: number | string
  faceplate_link?: string
}

/** The picture of a gift card's brand, the face of the card, or the plain card. */
export function brandPicture({ brandId, faceplate_link }: PicturedCard): string {
  const uploaded = App.userData.product_images[brandId]
  if (uploaded) return App.cloudDomainForAWS + uploaded
  const folder = `${App.cloudDomain.replace(/\/$/, '')}/_assets/images/giftcard/`
  return folder + (faceplate_link ? `brands/${faceplate_link}` : 'giftcard.png')
}
