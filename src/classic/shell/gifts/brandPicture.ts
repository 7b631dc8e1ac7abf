import { App } from '../app'

interface PicturedCard {
  brandId: number | string
  faceplate_link?: string
}

/** The URL of a brand's logo, of its gift card, or of a generic gift card. */
export function brandPicture({ brandId, faceplate_link }: PicturedCard): string {
  const uploaded = App.userData.product_images[brandId]
  if (uploaded) return App.cloudDomainForAWS + uploaded
  const folder = `${App.cloudDomain.replace(/\/$/, '')}/_assets/images/giftcard/`
  return folder + (faceplate_link ? `brands/${faceplate_link}` : 'giftcard.png')
}
