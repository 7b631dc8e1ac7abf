import type { TextTable } from '@/shell/records/classic'

/** The editor of the classic page's design. */
export const designTexts: TextTable = {
  js_must_be_logged_in: {
    en_US: 'You must be signed in to make changes.',
    es_US: 'Debe iniciar sesión para hacer cambios.',
  },
  lbl_cover_own_photo: { en_US: 'Your Own Photo', es_US: 'Su propia foto' },
  lbl_cover_own_photo_note: {
    en_US: 'Greet your guests with a picture of the two of you.',
    es_US: 'Reciba a sus invitados con una foto de ustedes.',
  },
  lbl_design_page: { en_US: 'Design Your Page', es_US: 'Diseñe su página' },
  lbl_edit_photo: { en_US: 'Edit Photo', es_US: 'Editar la foto' },
  lbl_fill_cover: { en_US: 'Photo fills the whole cover', es_US: 'La foto ocupa toda la portada' },
  lbl_flight_info: { en_US: 'Flight Savings', es_US: 'Ahorro en vuelos' },
  lbl_preview_background: { en_US: 'Paper', es_US: 'Fondo' },
  lbl_preview_colors: { en_US: 'Colors', es_US: 'Colores', en_GB: 'Colours' },
  lbl_preview_cover: { en_US: 'Cover', es_US: 'Portada' },
  lbl_preview_font: { en_US: 'Font', es_US: 'Letra' },
  lbl_preview_layout: { en_US: 'Layout', es_US: 'Lista' },
  lbl_preview_presets: { en_US: 'Ready-Made Designs', es_US: 'Diseños listos' },
  lbl_preview_try_presets: { en_US: 'Try one on…', es_US: 'Pruebe uno…' },
  lbl_show_slideshow: { en_US: 'Show our photos on the page', es_US: 'Mostrar nuestras fotos en la página' },
  lbl_your_cover_photo: { en_US: 'Your Photo', es_US: 'Su foto' },
}
