import type { TextTable } from '@/shell/records/classic'

/** The address book. */
export const contactTexts = {
  add_contacts: { en_US: 'Add Contacts', es_US: 'Añadir contactos' },
  btn_add_many: { en_US: 'Add many at once', es_US: 'Añadir varios a la vez' },
  btn_add_one: { en_US: 'Add one contact', es_US: 'Añadir un contacto' },
  btn_compose: { en_US: 'Write an E-mail', es_US: 'Escribir un correo' },
  btn_google_import_plain: { en_US: 'Import from Google', es_US: 'Importar de Google' },
  btn_import: { en_US: 'Import', es_US: 'Importar' },
  btn_import_selected: { en_US: 'Import selected', es_US: 'Importar seleccionados' },
  edit_contact: { en_US: 'Edit Contact', es_US: 'Editar contacto' },
  err_email_already_used: {
    en_US: 'This e-mail address is in your contacts already.',
    es_US: 'Este correo ya está en sus contactos.',
  },
  js_remove_items: {
    en_US: 'Delete the selected contacts?',
    es_US: '¿Eliminar los contactos seleccionados?',
  },
  lbl_all: { en_US: 'All', es_US: 'Todos' },
  lbl_contact_delete_question: { en_US: 'Delete this contact?', es_US: '¿Eliminar este contacto?' },
  lbl_contact_gift_giver: { en_US: 'Gift giver', es_US: 'Ha hecho un regalo' },
  lbl_contacts: { en_US: 'Contacts', es_US: 'Contactos' },
  lbl_email_addrs: { en_US: 'E-mail addresses', es_US: 'Correos electrónicos' },
  lbl_filter_by_group: { en_US: 'Filter by group', es_US: 'Filtrar por grupo' },
  lbl_for_example: { en_US: 'For example', es_US: 'Por ejemplo' },
  lbl_import_contacts: { en_US: 'Import Contacts', es_US: 'Importar contactos' },
  lbl_import_contacts_problem: {
    en_US: 'One of the addresses is not right. Please separate them with commas.',
    es_US: 'Una de las direcciones no es correcta. Sepárelas con comas.',
  },
  lbl_instructions_import_contacts: {
    en_US: 'Type or paste e-mail addresses, separated by commas.',
    es_US: 'Escriba o pegue correos electrónicos separados por comas.',
  },
  lbl_none: { en_US: 'None', es_US: 'Ninguno' },
  lbl_of: { en_US: 'of', es_US: 'de' },
  lbl_search: { en_US: 'Search', es_US: 'Buscar' },
  lbl_selected: { en_US: 'selected', es_US: 'seleccionados' },
  sharing_groups: { en_US: 'Groups', es_US: 'Grupos' },
  sharing_mailing_address: { en_US: 'Mailing address', es_US: 'Dirección postal' },
  sharing_wedding_guest: { en_US: 'Wedding guest', es_US: 'Invitado a la boda' },
  sharing_wedding_party: { en_US: 'Wedding party', es_US: 'Cortejo nupcial' },
  spa_add: { en_US: 'Add', es_US: 'Añadir' },
  spa_choose_add_contacts: {
    en_US: 'Add one person with name and address, or many e-mail addresses at once.',
    es_US: 'Añada una persona con nombre y dirección, o muchos correos a la vez.',
  },
  spa_paypal_first_name: { en_US: 'First name', es_US: 'Nombre' },
  spa_paypal_last_name: { en_US: 'Last name', es_US: 'Apellido' },
  spa_follower: { en_US: 'Follows your updates', es_US: 'Sigue sus novedades' },
} satisfies TextTable
