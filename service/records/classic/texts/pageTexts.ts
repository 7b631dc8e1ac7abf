import type { TextTable } from '@/shell/records/classic'

/** The screens for the texts of the couple's page. */
export const pageTexts = {
  lbl_greeting_note: {
    en_US: 'Welcome your guests in your own words. This is the first thing they read on your page.',
    es_US: 'Dé la bienvenida a sus invitados con sus palabras. Es lo primero que leerán en su página.',
  },
  email: { en_US: 'E-mail', es_US: 'Correo electrónico' },
  lbl_contact_phone: { en_US: 'Phone', es_US: 'Teléfono' },
  lbl_enter_name_and_link_or_none: {
    en_US: 'A link needs a name and a web address. Leave both empty for none.',
    es_US: 'Un enlace necesita un nombre y una dirección web. Deje ambos vacíos si no quiere ninguno.',
  },
  lbl_invalid_phone_number: {
    en_US: 'Please enter a valid phone number.',
    es_US: 'Escriba un número de teléfono válido.',
  },
  lbl_links_for_more_information: { en_US: 'Links', es_US: 'Enlaces' },
  lbl_max_5000_characters: { en_US: 'Up to 5,000 characters', es_US: 'Hasta 5000 caracteres' },
  lbl_more_information: { en_US: 'What your guests should know', es_US: 'Lo que deben saber sus invitados' },
  lbl_please_enter_contact_name: { en_US: 'Please enter a name.', es_US: 'Escriba un nombre.' },
  lbl_please_provide_phone_or_email: {
    en_US: 'Please enter a phone number or an e-mail address.',
    es_US: 'Escriba un teléfono o un correo electrónico.',
  },
  lbl_proper_email: {
    en_US: 'Please enter a valid e-mail address.',
    es_US: 'Escriba una dirección de correo válida.',
  },
  lbl_web_address: { en_US: 'Web address', es_US: 'Dirección web' },
  name: { en_US: 'Name', es_US: 'Nombre' },
  provide_contact_person: {
    en_US: 'Whom can your guests ask about the wedding? A parent or a friend spares you many calls.',
    es_US: '¿A quién pueden preguntar sus invitados? Un familiar o un amigo les ahorra muchas llamadas.',
  },
} satisfies TextTable
