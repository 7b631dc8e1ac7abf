import { withOwnTexts } from '../shell/texts'

export const getString = withOwnTexts({
  anniversary_greeting: {
    en_US: 'Greetings from our anniversary trip {{from}}',
    es_US: 'Saludos de nuestro viaje de aniversario',
  },
  js_giver_has_no_address: {
    en_US: 'We have no working e-mail address of this guest, so the note cannot be sent.',
    es_US: 'No tenemos un correo válido de este invitado, así que no se puede enviar la nota.',
  },
  js_note_sent_meanwhile: {
    en_US: 'A note like this has been sent to this guest meanwhile. To send yours as well, press Send again.',
    es_US:
      'Entretanto se ha enviado una nota como esta a este invitado. Para enviar también la suya, pulse Enviar de nuevo.',
  },
  js_sending_not_confirmed: {
    en_US:
      'We are not sure whether this went out. Please check your connection and try again. If you change the text first, both versions may arrive.',
    es_US:
      'No sabemos si se ha enviado. Compruebe su conexión e inténtelo de nuevo. Si antes cambia el texto, pueden llegar las dos versiones.',
  },
  js_window_blocked: {
    en_US: 'Your browser has blocked the window in which you choose. Please allow it and try again.',
    es_US: 'Su navegador ha bloqueado la ventana para elegir. Permítala e inténtelo de nuevo.',
  },
  lbl_choose_contacts_again: { en_US: 'Choose contacts again', es_US: 'Elegir contactos de nuevo' },
  lbl_contact_us_link: { en_US: 'contact us', es_US: 'escríbanos' },
  lbl_no_contacts: {
    en_US: 'Nobody here yet. Add the people you want to write to.',
    es_US: 'Aún no hay nadie. Añada a las personas a las que quiere escribir.',
  },
  lbl_no_notes: { en_US: 'no', es_US: '0' },
  lbl_no_updates: {
    en_US: 'No updates yet. Tell your guests how the plans are coming along.',
    es_US: 'Aún no hay novedades. Cuente a sus invitados cómo van los planes.',
  },
  lbl_nobody_found: { en_US: 'Nobody fits this search.', es_US: 'Nadie coincide con la búsqueda.' },
  lbl_picture_frame: { en_US: 'Frame', es_US: 'Marco' },
  lbl_picture_photo: { en_US: 'Photo', es_US: 'Foto' },
  lbl_picture_stamp: { en_US: 'Stamp', es_US: 'Sello' },
  lbl_update_photo: { en_US: 'Photo', es_US: 'Foto' },
  msg_shared_url_stops: {
    en_US: "If you've already shared your URL or QR code they will no longer work",
    es_US: 'Si ya ha compartido su dirección o su código QR, dejarán de funcionar',
  },
  msg_shown_in_search_engines: {
    en_US:
      "If your Wishvale page is already showing in search engine results, please {{0}} and we'll be happy to help with the removal process.",
    es_US:
      'Si su página de Wishvale ya aparece en los buscadores, {{0}} y con gusto le ayudaremos a retirarla.',
  },
  url_published_meanwhile: {
    en_US: 'Your page has been published as “{{0}}” in the meantime. Save again to replace this URL.',
    es_US:
      'Entretanto su página se ha publicado como «{{0}}». Guarde de nuevo para reemplazar esta dirección.',
  },
})
