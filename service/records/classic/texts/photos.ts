import type { TextTable } from '@/shell/records/classic'

/** Choosing, cutting and sorting photos. */
export const photoTexts = {
  body_photo_attach: {
    en_US: 'Attach your photos to this e-mail. They join the slideshow of your page.',
    es_US: 'Adjunte sus fotos a este correo. Se añadirán a la presentación de su página.',
  },
  btn_cancel: { en_US: 'Cancel', es_US: 'Cancelar' },
  google_search: { en_US: 'Search the Web', es_US: 'Buscar en la web' },
  js_delete_photo_dialog: {
    en_US: 'Do you really want to delete this photo?',
    es_US: '¿Seguro que desea eliminar esta foto?',
  },
  js_paginator_next: { en_US: 'Next', es_US: 'Siguiente' },
  js_paginator_previous: { en_US: 'Previous', es_US: 'Anterior' },
  lbl_choose_cover_photo: { en_US: 'Choose a Cover Photo', es_US: 'Elija una foto de portada' },
  lbl_choose_photos: { en_US: 'Choose a Photo', es_US: 'Elija una foto' },
  lbl_edit_cover_photo: { en_US: 'Position Your Cover', es_US: 'Coloque su portada' },
  lbl_email_attachments: { en_US: 'e-mail your photos to us', es_US: 'enviarnos sus fotos por correo' },
  lbl_enter_search_to_find_images: {
    en_US: 'Describe what you are looking for, such as “sailing boat”.',
    es_US: 'Describa lo que busca, por ejemplo «barco de vela».',
  },
  lbl_error_getting_facebook: {
    en_US: 'We could not get your photos from Facebook.',
    es_US: 'No hemos podido obtener sus fotos de Facebook.',
  },
  lbl_error_getting_instagram: {
    en_US: 'We could not get your photos from Instagram.',
    es_US: 'No hemos podido obtener sus fotos de Instagram.',
  },
  lbl_must_come_from: { en_US: 'Send it from', es_US: 'Envíelo desde' },
  lbl_my_device: { en_US: 'Upload a Photo', es_US: 'Subir una foto' },
  lbl_photo_preview_slideshow: { en_US: 'Preview Slideshow', es_US: 'Ver la presentación' },
  lbl_processing: { en_US: 'Almost there…', es_US: 'Ya casi está…' },
  lbl_search_go: { en_US: 'Search', es_US: 'Buscar' },
  lbl_uploading: { en_US: 'Uploading…', es_US: 'Subiendo…' },
  lbl_you_may_also: { en_US: 'You can also', es_US: 'También puede' },
  msg_upload_file_incompatible: {
    en_US: 'Please choose a JPG, PNG or GIF picture.',
    es_US: 'Elija una imagen JPG, PNG o GIF.',
  },
  spa_OK: { en_US: 'OK', es_US: 'Aceptar' },
  spa_edit_reorder: {
    en_US: 'Drag a photo to move it, tap it to crop it.',
    es_US: 'Arrastre una foto para moverla, tóquela para recortarla.',
  },
  spa_facebook_albums: { en_US: 'Facebook Albums', es_US: 'Álbumes de Facebook' },
  spa_facebook_photos: { en_US: 'Facebook Photos', es_US: 'Fotos de Facebook' },
  spa_fb_authorize_photos: {
    en_US: 'Allow Wishvale to see your Facebook photos.',
    es_US: 'Permita que Solmara vea sus fotos de Facebook.',
  },
  spa_google_search: { en_US: 'Search the Web', es_US: 'Buscar en la web' },
  spa_image_5mb_limit: {
    en_US: 'Please choose a picture of less than 5 MB.',
    es_US: 'Elija una imagen de menos de 5 MB.',
  },
  subj_photo_attach: { en_US: 'Photos for our page', es_US: 'Fotos para nuestra página' },
} satisfies TextTable
