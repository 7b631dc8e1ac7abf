import type { TextTable } from '@/shell/records/classic'

/** The updates that the couple posts for its followers. */
export const updateTexts = {
  btn_new_update: { en_US: 'New Update', es_US: 'Añadir una novedad' },
  btn_post_update: { en_US: 'Post update', es_US: 'Publicar' },
  js_error_oops_problem: {
    en_US: 'We could not find this. It may have been deleted.',
    es_US: 'No lo hemos encontrado. Puede que se haya eliminado.',
  },
  lbl_change_photo: { en_US: 'Change photo', es_US: 'Cambiar la foto' },
  lbl_comment: { en_US: 'comment', es_US: 'comentario' },
  lbl_comments: { en_US: 'comments', es_US: 'comentarios' },
  lbl_enter_update_text: { en_US: 'What is new?', es_US: '¿Qué hay de nuevo?' },
  lbl_remove_photo: { en_US: 'Remove photo', es_US: 'Quitar la foto' },
  lbl_unposted_update_question: {
    en_US: 'Your update is not posted yet.',
    es_US: 'Su novedad aún no está publicada.',
  },
  lbl_update_message_no_followers: {
    en_US: 'Your update will show on your page. Nobody follows you yet.',
    es_US: 'Su novedad aparecerá en su página. Aún no tiene seguidores.',
  },
  lbl_update_message_with_followers: {
    en_US: 'Your update will show on your page and go to',
    es_US: 'Su novedad aparecerá en su página y llegará a',
  },
  lbl_view_updates: { en_US: 'Updates', es_US: 'Novedades' },
  sharing_delete_update: { en_US: 'Delete update', es_US: 'Eliminar la novedad' },
  sharing_view_update: { en_US: 'Your Update', es_US: 'Su novedad' },
  spa_follower_lowercase: { en_US: 'follower', es_US: 'seguidor' },
  spa_followers: { en_US: 'Followers', es_US: 'Seguidores' },
  spa_followers_description: {
    en_US: 'These guests get an e-mail with every update.',
    es_US: 'Estos invitados reciben un correo con cada novedad.',
  },
  spa_followers_lowercase: { en_US: 'followers', es_US: 'seguidores' },
} satisfies TextTable
