import type { TextTable } from '@/shell/records/classic'

/** The redemption history. */
export const redemptionTexts = {
  btn_shop_now: { en_US: 'Shop Now', es_US: 'Comprar ahora' },
  funds_returned: { en_US: 'Funds returned', es_US: 'Fondos devueltos' },
  lbl_redeemed_amazon_title: {
    en_US: 'Your Amazon Funds Are Ready',
    es_US: 'Sus fondos de Amazon están listos',
  },
  lbl_redeemed_fallback_title: { en_US: 'Your Gift Card Is Ready', es_US: 'Su tarjeta regalo está lista' },
  lbl_redeemed_riduver_title: {
    en_US: 'Your Flight Funds Are Ready',
    es_US: 'Sus fondos para vuelos están listos',
  },
  lbl_remaining: { en_US: 'remaining', es_US: 'disponible' },
  processing: { en_US: 'Processing', es_US: 'En curso' },
} satisfies TextTable
