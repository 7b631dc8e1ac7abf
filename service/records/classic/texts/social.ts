import type { TextTable } from '@/shell/records/classic'

/** Pictures for social networks, and instructions for posting them. */
export const socialTexts = {
  add_caption_message: { en_US: 'Add a caption', es_US: 'Añada un texto' },
  app_not_installed_try_again: {
    en_US: '{{0}} is not installed on this phone. Install it and try again.',
    es_US: '{{0}} no está instalado en este teléfono. Instálelo e inténtelo de nuevo.',
  },
  btn_add_photo: { en_US: 'Add a photo', es_US: 'Añadir una foto' },
  btn_share_social: { en_US: 'Share', es_US: 'Compartir' },
  instagram_instructions_html: {
    en_US:
      '<p>To post to Instagram:</p><ol><li>Press and hold the picture to save it.</li><li>Open Instagram and post it from your camera roll.</li></ol>',
    es_US:
      '<p>Para publicar en Instagram:</p><ol><li>Mantenga pulsada la imagen para guardarla.</li><li>Abra Instagram y publíquela desde sus fotos.</li></ol>',
  },
  instagram_share_hdr: { en_US: 'Share on Instagram', es_US: 'Compartir en Instagram' },
  lbl_choose_social: { en_US: 'Where Would You Like to Share?', es_US: '¿Dónde quiere compartir?' },
  lbl_post_to_pinterest: { en_US: 'Post to Pinterest', es_US: 'Publicar en Pinterest' },
  lbl_share_on_fb: { en_US: 'Share on Facebook', es_US: 'Compartir en Facebook' },
  lbl_share_on_pinterest: { en_US: 'Share on Pinterest', es_US: 'Compartir en Pinterest' },
  lbl_share_social: {
    en_US: 'Make a picture for your social networks:',
    es_US: 'Cree una imagen para sus redes sociales:',
  },
  share_social_hdr: { en_US: 'Share on Social Networks', es_US: 'Compartir en redes sociales' },
  twitter_instructions_html: {
    en_US:
      '<p>To post to Twitter:</p><ol><li>Save the picture to your device.</li><li>Write a new post and add the picture.</li></ol>',
    es_US:
      '<p>Para publicar en Twitter:</p><ol><li>Guarde la imagen en su dispositivo.</li><li>Escriba una publicación y añada la imagen.</li></ol>',
  },
  twitter_share_hdr: { en_US: 'Share on Twitter', es_US: 'Compartir en Twitter' },
} satisfies TextTable
