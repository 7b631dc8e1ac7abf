interface OwnText {
  en_US: string
  es_US: string
  en_GB?: string
}

/** The app's own texts for the classic pages. A text that the server sends for the same key comes first. */
export const ownTexts = {
  addr_city: { en_US: 'City', es_US: 'Ciudad', en_GB: 'Town or city' },
  addr_other_country: { en_US: 'Name of the country', es_US: 'Nombre del país' },
  anniversary_greeting: {
    en_US: 'Greetings from our anniversary trip {{from}}',
    es_US: 'Saludos de nuestro viaje de aniversario',
  },
  balance_payout_fee: { en_US: 'Zero Fees!', es_US: '¡Sin comisiones!' },
  balance_payout_name: { en_US: 'My Wishvale Balance', es_US: 'Mi saldo de Wishvale' },
  balance_payout_way: {
    en_US: 'Withdraw via popular gift cards',
    es_US: 'Retírelo con tarjetas regalo de muchas marcas',
  },
  bank_payout_fee: { en_US: '2.4% + $0.30 fee per gift', es_US: 'Comisión de 2.4% + $0.30 por regalo' },
  bank_payout_name: { en_US: 'My Bank Account', es_US: 'Mi cuenta bancaria' },
  bank_payout_way: { en_US: 'Powered by WePay (Chase)', es_US: 'Con la tecnología de WePay (Chase)' },
  btn_skip_for_now: { en_US: 'Skip for now', es_US: 'Omitir por ahora' },
  hashtag_example: { en_US: 'anaandben', es_US: 'anaybenito' },
  items_move: { en_US: 'Move', es_US: 'Mover' },
  items_none_yet: {
    en_US: 'Nothing here yet. What would make you happy? Add your first wish.',
    es_US: 'Aún no hay nada. ¿Qué les haría ilusión? Añadan su primer deseo.',
  },
  js_added_meanwhile: {
    en_US: '“{{0}}” has been added meanwhile. To add another one, save again.',
    es_US: '«{{0}}» se ha añadido entretanto. Para añadir otro, guarde de nuevo.',
  },
  js_both_may_be_added: {
    en_US:
      'Your last attempt may have been saved after all, or may still be saved. Save again to add this one, too.',
    es_US:
      'Es posible que su último intento se haya guardado o se guarde todavía. Guarde de nuevo para añadir también este.',
  },
  js_changed_meanwhile: {
    en_US:
      'Not saved yet: this has been changed in the meantime. Save again to replace it with your version.',
    es_US:
      'Aún no se ha guardado: esto se ha cambiado entretanto. Guarde de nuevo para reemplazarlo por su versión.',
  },
  js_changes_unknown: {
    en_US:
      'Not saved yet: we could not check whether this has been changed in the meantime. Save again to save it anyway.',
    es_US:
      'Aún no se ha guardado: no hemos podido comprobar si esto se ha cambiado entretanto. Guarde de nuevo para guardarlo de todos modos.',
  },
  js_deleted_meanwhile: {
    en_US: 'This has been deleted meanwhile, so it can no longer be changed.',
    es_US: 'Esto se ha eliminado entretanto, así que ya no se puede cambiar.',
  },
  js_email_not_confirmed: {
    en_US: 'We could not confirm that the e-mail was sent. Please check your inbox before you try again.',
    es_US: 'No sabemos si el correo se ha enviado. Mire su bandeja de entrada antes de volver a intentarlo.',
  },
  js_giver_has_no_address: {
    en_US: 'We have no working e-mail address of this guest, so the note cannot be sent.',
    es_US: 'No tenemos un correo válido de este invitado, así que no se puede enviar la nota.',
  },
  js_not_confirmed: {
    en_US: 'We could not confirm your change. Please check whether it was saved before you try again.',
    es_US: 'No hemos podido confirmar su cambio. Compruebe si se ha guardado antes de volver a intentarlo.',
  },
  js_not_on_registry: {
    en_US: 'What you have opened is not on this registry. It was deleted, or it belongs to another one.',
    en_GB: 'What you have opened is not on this gift list. It was deleted, or it belongs to another one.',
    es_US: 'Lo que ha abierto no está en esta lista. Se ha eliminado o pertenece a otra.',
  },
  js_not_saved: {
    en_US: 'Your changes were not saved. Please try again.',
    es_US: 'Sus cambios no se han guardado. Inténtelo de nuevo.',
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
  lbl_clear_search: { en_US: 'Clear the search', es_US: 'Borrar la búsqueda' },
  lbl_contact_us_link: { en_US: 'contact us', es_US: 'escríbanos' },
  lbl_cover_own_photo: { en_US: 'Your Own Photo', es_US: 'Su propia foto' },
  lbl_cover_own_photo_note: {
    en_US: 'Greet your guests with a picture of the two of you.',
    es_US: 'Reciba a sus invitados con una foto de ustedes.',
  },
  lbl_crop_area: { en_US: 'Your photo', es_US: 'Su foto' },
  lbl_crop_keys: {
    en_US: 'Arrow keys move the photo, plus and minus zoom it',
    es_US: 'Las flechas mueven la foto; más y menos la amplían',
  },
  lbl_design_page: { en_US: 'Design Your Page', es_US: 'Diseñe su página' },
  lbl_field_missing: { en_US: 'Please fill this in.', es_US: 'Rellene este campo.' },
  lbl_fill_cover: { en_US: 'Photo fills the whole cover', es_US: 'La foto ocupa toda la portada' },
  lbl_flight_info: { en_US: 'Flight Savings', es_US: 'Ahorro en vuelos' },
  lbl_gift: { en_US: 'gift', es_US: 'regalo' },
  lbl_no_contacts: {
    en_US: 'Nobody here yet. Add the people you want to write to.',
    es_US: 'Aún no hay nadie. Añada a las personas a las que quiere escribir.',
  },
  lbl_no_images_found: { en_US: 'No picture matches your search.', es_US: 'Ninguna imagen coincide.' },
  lbl_no_notes: { en_US: 'no', es_US: '0' },
  lbl_no_pictures: { en_US: 'No pictures here.', es_US: 'No hay imágenes.' },
  lbl_no_updates: {
    en_US: 'No updates yet. Tell your guests how the plans are coming along.',
    es_US: 'Aún no hay novedades. Cuente a sus invitados cómo van los planes.',
  },
  lbl_nobody_found: { en_US: 'Nobody fits this search.', es_US: 'Nadie coincide con la búsqueda.' },
  lbl_photo_changed_meanwhile: {
    en_US: 'This photo has been replaced or deleted meanwhile. Please go back to see what is there now.',
    es_US: 'Esta foto se ha sustituido o eliminado entretanto. Vuelva atrás para ver lo que hay ahora.',
  },
  lbl_photo_move: { en_US: 'Move photo {{0}}', es_US: 'Mover la foto {{0}}' },
  lbl_photo_nr: { en_US: 'Photo {{0}}', es_US: 'Foto {{0}}' },
  lbl_photo_seen: {
    en_US: 'This photo also joins the slideshow of your page, where your guests see it.',
    es_US: 'Esta foto también se añade a la presentación de su página, donde la verán sus invitados.',
  },
  lbl_photos_none: {
    en_US: 'Add photos of the two of you: your guests see them on your page.',
    es_US: 'Añada fotos de ustedes dos: sus invitados las verán en su página.',
  },
  lbl_picture_frame: { en_US: 'Frame', es_US: 'Marco' },
  lbl_picture_photo: { en_US: 'Photo', es_US: 'Foto' },
  lbl_picture_stamp: { en_US: 'Stamp', es_US: 'Sello' },
  lbl_preview_presets: { en_US: 'Ready-Made Designs', es_US: 'Diseños listos' },
  lbl_remaining_changed: {
    en_US:
      'The number still available has changed meanwhile: it is {{0}} now. Please check it, and save again.',
    es_US: 'El número de disponibles ha cambiado entretanto: ahora es {{0}}. Revíselo y guarde de nuevo.',
  },
  lbl_search_images: { en_US: 'Search pictures', es_US: 'Buscar imágenes' },
  lbl_setup_cash_type: { en_US: 'What is it for?', es_US: '¿Para qué es?' },
  lbl_setup_currency: { en_US: 'Currency', es_US: 'Moneda' },
  lbl_setup_nights: { en_US: 'How long is your honeymoon?', es_US: '¿Cuánto dura su luna de miel?' },
  lbl_setup_registry_type: { en_US: 'Registry', es_US: 'Lista', en_GB: 'Gift list' },
  lbl_show_slideshow: { en_US: 'Show our photos on the page', es_US: 'Mostrar nuestras fotos en la página' },
  lbl_three_links: {
    en_US: 'There is room for three links. Please empty one row.',
    es_US: 'Hay sitio para tres enlaces. Vacíe una fila.',
  },
  lbl_update_photo: { en_US: 'Photo', es_US: 'Foto' },
  lbl_whole_amount: {
    en_US: 'Please enter a whole amount, without cents.',
    es_US: 'Escriba un importe entero, sin centavos.',
  },
  lbl_your_cover_photo: { en_US: 'Your Photo', es_US: 'Su foto' },
  lbl_zoom: { en_US: 'Zoom', es_US: 'Zoom' },
  low_fee: { en_US: 'low-fee', es_US: 'tarifa reducida' },
  low_fee_canada: {
    en_US: 'Click {{0}} to learn more about Canadian pricing disclosures.',
    es_US: 'Haga clic {{0}} para saber más sobre las tarifas en Canadá.',
  },
  low_fee_canada_link: { en_US: 'here', es_US: 'aquí' },
  low_fee_info: {
    en_US:
      'Great! By signing up, you’re automatically enrolled in our {{0}} online payment processing. Don’t worry, you can turn it off\u00A0if\u00A0you\u00A0want.',
    es_US:
      '¡Genial! Al registrarse, activa automáticamente nuestros pagos en línea con {{0}}. No se preocupe, puede desactivarlos si\u00A0lo\u00A0desea.',
  },
  low_fee_rate: { en_US: '{{0}}% + $0.30 / transaction', es_US: '{{0}}% + $0.30 por transacción' },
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
  payment_cash: { en_US: 'cash', es_US: 'efectivo' },
  payment_check: { en_US: 'check', es_US: 'cheque', en_GB: 'cheque' },
  spa_option_off_meanwhile: {
    en_US:
      'This option has been switched off meanwhile. To offer it again, save with the option switched on.',
    es_US:
      'Esta opción se ha desactivado entretanto. Para ofrecerla de nuevo, guarde con la opción activada.',
  },
  spa_option_set_up_meanwhile: {
    en_US: '“{{0}}” has been set up meanwhile. To replace it, please check all fields and save again.',
    es_US:
      '«{{0}}» se ha configurado entretanto. Para reemplazarla, revise todos los campos y guarde de nuevo.',
  },
  spa_registries_full: {
    en_US: 'Your page shows three registries already. Please delete one of them first.',
    es_US: 'Su página ya muestra tres listas. Elimine antes una de ellas.',
    en_GB: 'Your page shows three gift lists already. Please delete one of them first.',
  },
  suggest_another_hashtag: { en_US: 'Suggest another one', es_US: 'Sugerir otra' },
  url_published_meanwhile: {
    en_US: 'Your page has been published as “{{0}}” in the meantime. Save again to replace this URL.',
    es_US:
      'Entretanto su página se ha publicado como «{{0}}». Guarde de nuevo para reemplazar esta dirección.',
  },
} satisfies Record<string, OwnText>
