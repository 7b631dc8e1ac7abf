import type { TextTable } from '@/shell/records/classic'

/** The editor of a single item, its pictures, and the gift cards. */
export const itemEditorTexts = {
  add_gift_cards: { en_US: 'Add Gift Cards', es_US: 'Añadir tarjetas de regalo' },
  add_gift_cards_subtitle: {
    en_US: 'Choose the stores you love. <b>Your guests decide how much they give.</b>',
    es_US: 'Elija sus tiendas favoritas. <b>Sus invitados deciden cuánto regalan.</b>',
  },
  add_popular_gifts_setup: {
    en_US: 'Start your registry with gift cards that couples love. <b>You can change this at any time.</b>',
    es_US: 'Empiece su lista con las tarjetas más populares. <b>Puede cambiarla cuando quiera.</b>',
  },
  btn_upload: { en_US: 'Upload', es_US: 'Subir' },
  edit_item: { en_US: 'Edit Item', es_US: 'Editar regalo' },
  gift_card_postfix: { en_US: ' Gift Card', es_US: ' (tarjeta de regalo)' },
  lbl_add_photo: { en_US: 'Add a photo', es_US: 'Añadir una foto' },
  lbl_category: { en_US: 'Category', es_US: 'Categoría' },
  lbl_change_image: { en_US: 'Change photo', es_US: 'Cambiar la foto' },
  lbl_hash_remaining: { en_US: 'Still available', es_US: 'Disponibles' },
  lbl_hash_requested: { en_US: 'How many?', es_US: '¿Cuántos?' },
  lbl_item_desc_optional: { en_US: 'Description (optional)', es_US: 'Descripción (opcional)' },
  lbl_item_price: { en_US: 'Price of one', es_US: 'Precio por unidad' },
  lbl_item_title: { en_US: 'What would you like?', es_US: '¿Qué les gustaría?' },
  lbl_item_total: { en_US: 'Total', es_US: 'Total' },
  lbl_item_url_optional: { en_US: 'Link to a web page (optional)', es_US: 'Enlace a una página (opcional)' },
  lbl_remaining_more_than_req: {
    en_US: 'No more can be available than you ask for.',
    es_US: 'No puede haber más disponibles de los que piden.',
  },
  lbl_search_results: { en_US: 'Search results', es_US: 'Resultados' },
  lbl_select_image: { en_US: 'Choose a Picture', es_US: 'Elija una imagen' },
  lbl_uploaded_images: { en_US: 'Your pictures', es_US: 'Sus imágenes' },
  need_know_about_gc: { en_US: 'What you need to know about', es_US: 'Lo que debe saber sobre' },
  the_fine_print: { en_US: 'The Fine Print', es_US: 'Letra pequeña' },
} satisfies TextTable
