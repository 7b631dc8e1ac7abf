import type { TextTable } from '@/shell/records/classic'

/** The screens that edit what the couple's page tells its guests. */
export const pageTexts: TextTable = {
  lbl_greeting_note: {
    en_US: 'Welcome your guests in your own words. This is the first thing they read on your page.',
    es_US: 'Dé la bienvenida a sus invitados con sus palabras. Es lo primero que leerán en su página.',
  },
}
