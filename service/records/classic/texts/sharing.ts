import type { TextTable } from '@/shell/records/classic'

/** The page's URL, its privacy settings and sharing. */
export const sharingTexts = {
  add_to_website_help: {
    en_US: 'Paste this code into your wedding website to link to your registry',
    es_US: 'Pegue este código en el sitio web de su boda para enlazar su lista',
  },
  are_you_sure: { en_US: 'Are you sure?', es_US: '¿Está seguro?' },
  btn_copy: { en_US: 'Copy', es_US: 'Copiar' },
  lbl_hashtag_url: { en_US: 'Your page address', es_US: 'La dirección de su página' },
  lbl_refresh: { en_US: 'Refresh', es_US: 'Actualizar' },
  lbl_website_domain_capitalized: { en_US: 'Wishvale.example', es_US: 'Solmara.example' },
  lbl_share: { en_US: 'Share', es_US: 'Compartir' },
  mm_share_title: {
    en_US: 'Share your registry with your guests',
    es_US: 'Comparta su lista con sus invitados',
  },
  msg_hashtag_taken: {
    en_US: 'Another couple already has this address.',
    es_US: 'Otra pareja ya tiene esta dirección.',
  },
  now_make_wv_available_to_guests: {
    en_US: 'Choose an address, and your guests can open your registry.',
    es_US: 'Elija una dirección y sus invitados podrán abrir su lista.',
  },
  now_make_wv_available_to_guests_tip: {
    en_US: 'Short and easy to spell works best.',
    es_US: 'Lo mejor es que sea corta y fácil de escribir.',
  },
  publish_registry_title: { en_US: 'Publish Your Registry', es_US: 'Publique su lista' },
  share_linking_instructions: { en_US: 'Link from Your Website', es_US: 'Enlace desde su sitio web' },
  spa_guests_can_still_search: {
    en_US: 'Guests can still find you by name on Wishvale, and open your page with its link.',
    es_US: 'Los invitados aún pueden encontrarles por su nombre y abrir su página con el enlace.',
  },
  spa_hide_from_search_engines: {
    en_US: 'Hide my registry from search engines',
    es_US: 'Ocultar mi lista de los buscadores',
  },
  this_will_be_your_wv_url: { en_US: 'Your page will be at', es_US: 'Su página estará en' },
  url_any_qr_codes_they_printed_will_no_longer_work: {
    en_US: 'QR codes and links with your old address stop working when you change it.',
    es_US: 'Los códigos QR y enlaces con su dirección anterior dejan de funcionar al cambiarla.',
  },
} satisfies TextTable
