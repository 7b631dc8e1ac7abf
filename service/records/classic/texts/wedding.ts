import type { TextTable } from '@/shell/records/classic'

/** The wedding's date and places. */
export const weddingTexts = {
  addr_addr1: { en_US: 'Address line 1', es_US: 'Dirección, línea 1' },
  addr_addr2: { en_US: 'Address line 2', es_US: 'Dirección, línea 2' },
  addr_country: { en_US: 'Country', es_US: 'País' },
  addr_other: { en_US: 'Another country', es_US: 'Otro país' },
  addr_select: { en_US: 'Please choose', es_US: 'Elija una opción' },
  addr_state: { en_US: 'State or region', es_US: 'Estado o región', en_GB: 'County or region' },
  addr_zip: { en_US: 'Zip code', es_US: 'Código postal', en_GB: 'Postcode' },
  change_of_plans: { en_US: 'Our plans have changed', es_US: 'Nuestros planes han cambiado' },
  date_parens_s: { en_US: 'Date', es_US: 'Fecha' },
  new_wedding_date: { en_US: 'New wedding date', es_US: 'Nueva fecha de la boda' },
  note_to_guests: { en_US: 'Note to your guests', es_US: 'Nota para sus invitados' },
  old_wedding_date: { en_US: 'Former wedding date', es_US: 'Fecha anterior de la boda' },
  wedding_date: { en_US: 'Wedding date', es_US: 'Fecha de la boda' },
  wedding_date_clocation: { en_US: 'Ceremony', es_US: 'Ceremonia' },
  wedding_date_info: {
    en_US: 'Your page tells guests when and where to come.',
    es_US: 'Su página dice a los invitados cuándo y dónde es la boda.',
  },
  wedding_date_rlocation: { en_US: 'Reception', es_US: 'Recepción' },
  wedding_date_rsamec: {
    en_US: 'In the same place as the ceremony',
    es_US: 'En el mismo lugar que la ceremonia',
  },
  wedding_date_show_clocation: {
    en_US: 'Show the ceremony on our page',
    es_US: 'Mostrar la ceremonia en nuestra página',
  },
  wedding_date_show_rlocation: {
    en_US: 'Show the reception on our page',
    es_US: 'Mostrar la recepción en nuestra página',
  },
} satisfies TextTable
