import type { TextTable } from '@/shell/records/classic'

/** The couple's links to hotels and to registries at other stores. */
export const linkTexts = {
  add_a_link: { en_US: 'Add a link', es_US: 'Añadir un enlace' },
  add_edit_remove_hotels: {
    en_US: 'Tap a hotel to change or remove it.',
    es_US: 'Toque un hotel para cambiarlo o quitarlo.',
  },
  add_hotel_link: { en_US: 'Add a Hotel', es_US: 'Añadir un hotel' },
  add_links_to_hotels: { en_US: 'Where guests can stay', es_US: 'Dónde alojarse' },
  btn_add_registry: { en_US: 'Add a registry', es_US: 'Añadir una lista', en_GB: 'Add a gift list' },
  btn_view: { en_US: 'View', es_US: 'Ver' },
  confirm_delete_hotel: {
    en_US: 'Delete this hotel? Guests will no longer see it.',
    es_US: '¿Eliminar este hotel? Los invitados ya no lo verán.',
  },
  do_not_have_hotels: {
    en_US: 'No hotels yet. Help guests from out of town find a good bed.',
    es_US: 'Aún no hay hoteles. Ayude a los invitados de fuera a encontrar alojamiento.',
  },
  edit_hotel_link: { en_US: 'Edit Hotel', es_US: 'Editar el hotel' },
  group_discount_code: { en_US: 'Group discount code', es_US: 'Código de descuento para grupos' },
  hotel_name: { en_US: 'Hotel', es_US: 'Hotel' },
  link_to_hotel: { en_US: 'Web address', es_US: 'Dirección web' },
  search_partner_hotels: {
    en_US: 'Search for partner hotels in your area',
    es_US: 'Busque hoteles asociados en su zona',
  },
  spa_add_edit_remove: {
    en_US: 'Tap a registry to change or remove it. Your page shows up to three.',
    es_US: 'Toque una lista para cambiarla o quitarla. Su página muestra hasta tres.',
    en_GB: 'Tap a gift list to change or remove it. Your page shows up to three.',
  },
  spa_add_partner: { en_US: 'Add a Registry', es_US: 'Añadir una lista', en_GB: 'Add a Gift List' },
  spa_additional_registries: {
    en_US: 'Your registries at other stores',
    es_US: 'Sus listas en otras tiendas',
    en_GB: 'Your gift lists at other shops',
  },
  spa_choose_featured_partners: {
    en_US: 'Or start a registry with one of our partners',
    es_US: 'O cree una lista con una de nuestras tiendas asociadas',
    en_GB: 'Or start a gift list with one of our partners',
  },
  spa_delete_registry: {
    en_US: 'Remove this registry from your page? It stays open at the store.',
    es_US: '¿Quitar esta lista de su página? En la tienda seguirá abierta.',
    en_GB: 'Remove this gift list from your page? It stays open at the shop.',
  },
  spa_edit_partner: { en_US: 'Edit Registry', es_US: 'Editar la lista', en_GB: 'Edit Gift List' },
  spa_no_regs: {
    en_US: 'Do you have a registry at another store? Link it here, and guests find everything in one place.',
    es_US: '¿Tienen una lista en otra tienda? Enlácela aquí y sus invitados lo encontrarán todo en un lugar.',
    en_GB: 'Do you have a gift list at another shop? Link it here, and guests find everything in one place.',
  },
  spa_registry_link: { en_US: 'Web address', es_US: 'Dirección web' },
  spa_registry_title: { en_US: 'Name', es_US: 'Nombre' },
  spa_store_name: { en_US: 'Store name', es_US: 'Nombre de la tienda', en_GB: 'Shop name' },
} satisfies TextTable
