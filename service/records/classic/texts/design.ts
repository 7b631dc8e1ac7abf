import type { TextTable } from '@/shell/records/classic'

/** The editor of the classic page's design. */
export const designTexts = {
  js_must_be_logged_in: {
    en_US: 'You must be signed in to make changes.',
    es_US: 'Debe iniciar sesión para hacer cambios.',
  },
  lbl_edit_photo: { en_US: 'Edit Photo', es_US: 'Editar la foto' },
  lbl_preview_background: { en_US: 'Paper', es_US: 'Fondo' },
  lbl_preview_colors: { en_US: 'Colors', es_US: 'Colores', en_GB: 'Colours' },
  lbl_preview_cover: { en_US: 'Cover', es_US: 'Portada' },
  lbl_preview_font: { en_US: 'Font', es_US: 'Letra' },
  lbl_preview_layout: { en_US: 'Layout', es_US: 'Lista' },
  lbl_preview_try_presets: { en_US: 'Try one on…', es_US: 'Pruebe uno…' },
} satisfies TextTable
