import type { TextTable } from '@/shell/records/classic'

/** The payment options: offline, custom, and balance. PayPal has a file of its own. */
export const paymentTexts = {
  accepting_payments_status: { en_US: 'Accepting payments', es_US: 'Aceptando pagos' },
  action_required_at_wepay_status: {
    en_US: 'Action required at WePay',
    es_US: 'Hay algo pendiente en WePay',
  },
  city: { en_US: 'City', es_US: 'Ciudad', en_GB: 'Town or City' },
  edit_online_gift_settings: {
    en_US: 'Edit your online gift settings',
    es_US: 'Cambiar cómo reciben los regalos en línea',
  },
  gc_redeem: { en_US: 'Redeem', es_US: 'Canjear' },
  js_confirm_ccs_off: {
    en_US: 'Your guests will no longer be able to give online. Turn it off?',
    es_US: 'Sus invitados ya no podrán regalar en línea. ¿Desactivarlo?',
  },
  js_force_accept_payment: {
    en_US:
      'Your guests need at least one way to give. Please keep cash or checks, or set up another way first.',
    es_US:
      'Sus invitados necesitan al menos una forma de regalar. Mantengan el efectivo o los cheques, o configuren antes otra forma.',
    en_GB:
      'Your guests need at least one way to give. Please keep cash or cheques, or set up another way first.',
  },
  lbl_max_1000_characters: { en_US: 'At most 1000 characters', es_US: 'Máximo 1000 caracteres' },
  needs_confirmation_status: { en_US: 'Needs confirmation', es_US: 'Falta la confirmación' },
  online_gift_settings: { en_US: 'Online Gift Settings', es_US: 'Regalos en línea' },
  spa_already_have_address: {
    en_US: 'No, my guests already have it',
    es_US: 'No, mis invitados ya la tienen',
  },
  spa_cash_capitalized: { en_US: 'Cash', es_US: 'Efectivo' },
  spa_check_capitalized: { en_US: 'Checks', es_US: 'Cheques', en_GB: 'Cheques' },
  spa_custom_option: {
    en_US: 'Offer my own payment option',
    es_US: 'Ofrecer mi propia forma de pago',
  },
  spa_detailed_instructions: {
    en_US: 'Instructions for your guests',
    es_US: 'Instrucciones para sus invitados',
  },
  spa_displayed_after_purchase: {
    en_US: 'Only guests who choose to give a check see it.',
    es_US: 'Solo la ven los invitados que eligen regalar un cheque.',
    en_GB: 'Only guests who choose to give a cheque see it.',
  },
  spa_edit_custom: { en_US: 'Custom Payment Option', es_US: 'Forma de pago propia' },
  spa_instruction_cash: {
    en_US: 'Guests choose a gift here and bring the money to the wedding.',
    es_US: 'Los invitados eligen aquí un regalo y llevan el dinero a la boda.',
  },
  spa_instruction_check: {
    en_US: 'Guests choose a gift here and bring or mail you a check.',
    es_US: 'Los invitados eligen aquí un regalo y les llevan o envían un cheque.',
    en_GB: 'Guests choose a gift here and bring or post you a cheque.',
  },
  spa_name_payment: { en_US: 'Name of the payment option', es_US: 'Nombre de la forma de pago' },
  spa_offline: { en_US: 'Cash and Checks', es_US: 'Efectivo y cheques', en_GB: 'Cash and Cheques' },
  spa_show_address: { en_US: 'Yes, show this address', es_US: 'Sí, mostrar esta dirección' },
  spa_show_address_to: {
    en_US: 'Show guests your mailing address?',
    es_US: '¿Mostrar su dirección postal a los invitados?',
  },
  spa_url_if_applicable: { en_US: 'Web address (optional)', es_US: 'Dirección web (opcional)' },
  wepay_home_url: { en_US: 'https://www.wepay.com/', es_US: 'https://www.wepay.com/' },
  wishvale_balance: { en_US: 'Wishvale Balance', es_US: 'Saldo Solmara' },
} satisfies TextTable
