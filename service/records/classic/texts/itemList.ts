import type { TextTable } from '@/shell/records/classic'

/** The couple's gift list, and what can be added to it. */
export const itemListTexts = {
  add_custom_section_title: { en_US: 'Your Own Section Title', es_US: 'Su propio título' },
  add_item: { en_US: 'Add an Item', es_US: 'Añadir un regalo' },
  amount_to_give: { en_US: 'Guests choose how much they give.', es_US: 'Los invitados eligen el importe.' },
  custom_gift_item: { en_US: 'Create Your Own Item', es_US: 'Crear su propio regalo' },
  custom_option: { en_US: 'A title of your own', es_US: 'Un título propio' },
  enable_gift_any: {
    en_US: 'Switch it on, and nobody has to miss out because a gift is taken.',
    es_US: 'Actívelo para que todos puedan regalar algo.',
  },
  enter_title: { en_US: 'Please enter a title.', es_US: 'Escriba un título.' },
  gift_any_amount: { en_US: 'Gift Any Amount', es_US: 'Regalar cualquier importe' },
  items_edit_reorder: {
    en_US: 'Tap an item to edit it, or drag it to its place.',
    es_US: 'Toque un regalo para editarlo o arrástrelo a su sitio.',
  },
  items_enter_any: { en_US: 'Guests enter any amount', es_US: 'Los invitados eligen el importe' },
  items_gift_total: { en_US: 'in all', es_US: 'en total' },
  items_list: { en_US: 'Show my gift list to guests', es_US: 'Mostrar mi lista a los invitados' },
  items_registry_most_effective: {
    en_US: 'your gift list: couples who list their wishes receive more.',
    es_US: 'su lista: las parejas que enumeran sus deseos reciben más.',
  },
  items_sample_inspire: {
    en_US: 'Look at what other couples wish for.',
    es_US: 'Vea qué desean otras parejas.',
  },
  items_turning_on: { en_US: 'turning on', es_US: 'activar' },
  items_we_recommend: { en_US: 'We recommend', es_US: 'Recomendamos' },
  js_confirm_remove_item: {
    en_US: 'Do you really want to delete this?',
    es_US: '¿Seguro que quiere eliminarlo?',
  },
  lbl_gifts: { en_US: 'gifts', es_US: 'regalos' },
  lbl_sample_regs: { en_US: 'Get ideas', es_US: 'Ideas' },
  popular_gifts: { en_US: 'Popular Gift Cards', es_US: 'Tarjetas de regalo populares' },
  section_title: { en_US: 'Section title', es_US: 'Título de la sección' },
  spa_drag_to_remove: { en_US: 'Drag here to delete', es_US: 'Arrastre aquí para eliminar' },
  spa_left: { en_US: ' left', es_US: 'Disponibles: ' },
  spa_of: { en_US: ' of ', es_US: ' de ' },
} satisfies TextTable
