/*
 * Holds wording for the editing screens as one table, in which a key leads to an American English
 * and a Spanish text, and passes it to withOwnTexts, whose result is exported as getString. Two
 * entries add a British text where the wording differs, for example "gift lists" for "registries".
 * Keys are plain strings shared with other code: addRegistry asks for spa_registries_full through
 * the getString of the shell, so a renamed key has to be changed there too.
 */
import { withOwnTexts } from '../shell/texts'

/**
 * A text with {{0}} needs that marker in both languages, or one of them would lose the photo
 * number or the remaining count. The number three is written out in lbl_three_links and
 * spa_registries_full, so these texts have to change together with MOST_REGISTRIES. Tests look for
 * some of the wording as well: the crop test waits for "replaced or deleted meanwhile", which is
 * part of lbl_photo_changed_meanwhile.
 */
export const getString = withOwnTexts({
  addr_city: { en_US: 'City', es_US: 'Ciudad', en_GB: 'Town or city' },
  addr_other_country: { en_US: 'Name of the country', es_US: 'Nombre del país' },
  lbl_clear_search: { en_US: 'Clear the search', es_US: 'Borrar la búsqueda' },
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
  lbl_fill_cover: { en_US: 'Photo fills the whole cover', es_US: 'La foto ocupa toda la portada' },
  lbl_flight_info: { en_US: 'Flight Savings', es_US: 'Ahorro en vuelos' },
  lbl_no_images_found: { en_US: 'No picture matches your search.', es_US: 'Ninguna imagen coincide.' },
  lbl_no_pictures: { en_US: 'No pictures here.', es_US: 'No hay imágenes.' },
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
  lbl_preview_presets: { en_US: 'Ready-Made Designs', es_US: 'Diseños listos' },
  lbl_remaining_changed: {
    en_US:
      'The number still available has changed meanwhile: it is {{0}} now. Please check it, and save again.',
    es_US: 'El número de disponibles ha cambiado entretanto: ahora es {{0}}. Revíselo y guarde de nuevo.',
  },
  lbl_search_images: { en_US: 'Search pictures', es_US: 'Buscar imágenes' },
  lbl_show_slideshow: { en_US: 'Show our photos on the page', es_US: 'Mostrar nuestras fotos en la página' },
  lbl_three_links: {
    en_US: 'There is room for three links. Please empty one row.',
    es_US: 'Hay sitio para tres enlaces. Vacíe una fila.',
  },
  lbl_your_cover_photo: { en_US: 'Your Photo', es_US: 'Su foto' },
  lbl_zoom: { en_US: 'Zoom', es_US: 'Zoom' },
  spa_registries_full: {
    en_US: 'Your page shows three registries already. Please delete one of them first.',
    es_US: 'Su página ya muestra tres listas. Elimine antes una de ellas.',
    en_GB: 'Your page shows three gift lists already. Please delete one of them first.',
  },
})
