import type { TextTable } from '@/shell/records/classic'

/** The first-run set-up. */
export const setupTexts = {
  'YYYY-MM-DD': { en_US: 'YYYY-MM-DD', es_US: 'AAAA-MM-DD' },
  activate_hashtag: {
    en_US: 'Your hashtag and page address',
    es_US: 'Su hashtag y la dirección de su página',
  },
  balance_setup_info: {
    en_US:
      'Gifts collect in your Wishvale Balance. Spend it fee-free on <a href="#" class="show-brand-logos">gift cards of many brands</a> whenever you like.',
    es_US:
      'Los regalos se reúnen en su saldo de Wishvale. Gástelo sin comisiones en <a href="#" class="show-brand-logos">tarjetas regalo de muchas marcas</a> cuando quiera.',
  },
  balance_setup_info_cclogos: {
    en_US:
      'Guests pay by any major credit card. Spend your balance fee-free on <a href="#" class="show-brand-logos">gift cards of many brands</a>.',
    es_US:
      'Sus invitados pagan con cualquier tarjeta de crédito. Gaste su saldo sin comisiones en <a href="#" class="show-brand-logos">tarjetas regalo de muchas marcas</a>.',
  },
  btn_upload_photo: { en_US: 'Add a photo', es_US: 'Añadir una foto' },
  create_your_registry: {
    en_US: 'Create Your Registry',
    es_US: 'Cree su lista de regalos',
    en_GB: 'Create Your Gift List',
  },
  estimate_ok: { en_US: 'An estimate is fine.', es_US: 'Basta con una fecha aproximada.' },
  heres_need_know_colon: { en_US: 'Here’s what you need to know:', es_US: 'Lo que debe saber:' },
  how_receive_online_gifts: {
    en_US: 'How would you like to receive online gifts?',
    es_US: '¿Cómo desea recibir los regalos en línea?',
  },
  js_full_name: {
    en_US: 'Please enter your first and last name.',
    es_US: 'Escriba su nombre y apellido.',
  },
  js_location: {
    en_US: 'Please enter a city and a state or country, with a comma between them.',
    es_US: 'Escriba una ciudad y un estado o país, separados por una coma.',
    en_GB: 'Please enter a town and a county or country, with a comma between them.',
  },
  js_partner_name: {
    en_US: 'Please enter your partner’s first and last name.',
    es_US: 'Escriba el nombre y apellido de su pareja.',
  },
  js_url_also: {
    en_US: 'This is also the address of your page: 5 to 30 letters, numbers and hyphens.',
    es_US: 'Es también la dirección de su página: de 5 a 30 letras sin acento, números y guiones.',
  },
  js_wedding_date: { en_US: 'Please enter your wedding date.', es_US: 'Escriba la fecha de su boda.' },
  lbl_choose_password: { en_US: 'Choose a password', es_US: 'Elija una contraseña' },
  lbl_password_requirements: {
    en_US: 'At least 8 characters, with an upper-case and a lower-case letter, a number and a symbol.',
    es_US: 'Al menos 8 caracteres, con una mayúscula, una minúscula, un número y un símbolo.',
  },
  msg_sorry_url_length: {
    en_US: 'Sorry, the address needs 5 to 30 characters: letters, numbers and hyphens only.',
    es_US:
      'Lo sentimos, la dirección debe tener de 5 a 30 caracteres: solo letras sin acento, números y guiones.',
  },
  msg_sorry_url_used: {
    en_US: 'Sorry, this address cannot be used. Please choose another one.',
    es_US: 'Lo sentimos, esta dirección no se puede usar. Elija otra.',
  },
  night: { en_US: 'night', es_US: 'noche' },
  not_sure_yet: { en_US: 'We’re not sure yet', es_US: 'Aún no lo sabemos' },
  partner_full_name: { en_US: 'Your partner’s full name', es_US: 'Nombre completo de su pareja' },
  please_enter_destination: {
    en_US: 'Please choose a destination from the list, or tell us that you’re not sure yet.',
    es_US: 'Elija un destino de la lista o indique que aún no lo saben.',
  },
  send_funds_to: { en_US: 'Send our gifts to', es_US: 'Enviar nuestros regalos a' },
  spa_anything_registry: {
    en_US: 'A registry for anything',
    es_US: 'Una lista para lo que sea',
    en_GB: 'A gift list for anything',
  },
  spa_honeymoon_registry: {
    en_US: 'A honeymoon registry',
    es_US: 'Una lista para la luna de miel',
    en_GB: 'A honeymoon gift list',
  },
  spa_where_type: {
    en_US: 'Where are you going, and what will you do there?',
    es_US: '¿Adónde van y qué harán allí?',
  },
  wepay_setup_info: {
    en_US:
      'Gifts go straight to your bank account, less the fee. You can give us the account’s details later.',
    es_US:
      'Los regalos van directamente a su cuenta bancaria, menos la comisión. Puede darnos los datos de la cuenta más tarde.',
  },
  wepay_setup_info_cclogos: {
    en_US:
      'Guests pay by any major credit card and the gifts go to your bank account, less the fee. You can give us the account’s details later.',
    es_US:
      'Sus invitados pagan con cualquier tarjeta de crédito y los regalos van a su cuenta bancaria, menos la comisión. Puede darnos los datos de la cuenta más tarde.',
  },
  what_honeymoon_taking: {
    en_US: 'What kind of honeymoon are you taking?',
    es_US: '¿Qué tipo de luna de miel prefieren?',
  },
  what_kind_registry: {
    en_US: 'What kind of registry would you like?',
    es_US: '¿Qué tipo de lista desean?',
    en_GB: 'What kind of gift list would you like?',
  },
  when_wedding_date: { en_US: 'When is your wedding?', es_US: '¿Cuándo es su boda?' },
  your_full_name: { en_US: 'Your full name', es_US: 'Su nombre completo' },
  your_location: { en_US: 'Wedding location', es_US: 'Lugar de la boda' },
} satisfies TextTable
