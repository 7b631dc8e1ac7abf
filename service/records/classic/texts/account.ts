import type { TextTable } from '@/shell/records/classic'

/** E-mail preferences and closing the account. */
export const accountTexts = {
  close_my_account: { en_US: 'Close My Account', es_US: 'Cerrar mi cuenta' },
  email_extra_info_gift_notifications: {
    en_US: 'Know at once when a guest has given you something.',
    es_US: 'Sepa al momento cuándo un invitado les ha hecho un regalo.',
  },
  email_extra_info_partner_offers: {
    en_US: 'Discounts for couples from shops and travel companies we work with.',
    es_US: 'Descuentos para parejas de las tiendas y agencias con las que trabajamos.',
  },
  email_extra_info_promotions: {
    en_US: 'Our own sales and special occasions.',
    es_US: 'Nuestras propias rebajas y ocasiones especiales.',
  },
  email_extra_info_time_to_wedding: {
    en_US: 'What to think of in the weeks before the big day.',
    es_US: 'En qué pensar durante las semanas previas al gran día.',
  },
  email_extra_info_travel: {
    en_US: 'Ideas and deals for your honeymoon.',
    es_US: 'Ideas y ofertas para su luna de miel.',
    en_GB: 'Ideas and offers for your honeymoon.',
  },
  email_preferences: { en_US: 'Email Preferences', es_US: 'Preferencias de correo electrónico' },
  email_preferences_intro: {
    en_US: 'Choose what we write to you about. Every change is saved at once.',
    es_US: 'Elija sobre qué le escribimos. Cada cambio se guarda al momento.',
  },
  email_prefs_gift_notifications: { en_US: 'Gift Notifications', es_US: 'Avisos de regalos' },
  email_prefs_partner_offers: { en_US: 'Partner Offers', es_US: 'Ofertas de nuestros socios' },
  email_prefs_promotions: { en_US: 'Promotions', es_US: 'Promociones' },
  email_prefs_time_to_wedding: { en_US: 'Wedding Countdown', es_US: 'Cuenta atrás para la boda' },
  email_prefs_travel: { en_US: 'Travel', es_US: 'Viajes' },
  email_tips_from_wishvale: { en_US: 'Tips from Wishvale', es_US: 'Consejos de Wishvale' },
  email_tips_from_wishvale_desc: {
    en_US: 'Now and then, ideas that help you get the most out of your registry.',
    es_US: 'De vez en cuando, ideas para aprovechar al máximo su lista.',
    en_GB: 'Now and then, ideas that help you get the most out of your gift list.',
  },
  lbl_close_acct_error: {
    en_US: 'Sorry, your account could not be closed. Please try again.',
    es_US: 'Lo sentimos, no se ha podido cerrar su cuenta. Inténtelo de nuevo.',
  },
  lbl_close_acct_placeholder: {
    en_US: 'Is there anything we could have done better?',
    es_US: '¿Hay algo que podríamos haber hecho mejor?',
  },
  off_status: { en_US: 'Off', es_US: 'No' },
  on_status: { en_US: 'On', es_US: 'Sí' },
  spa_back: { en_US: 'Back', es_US: 'Atrás' },
  spa_edit_closeaccount: { en_US: 'Close Account', es_US: 'Cerrar la cuenta' },
  spa_edit_closeaccount_close: {
    en_US: 'Closing your account takes your page offline and ends your registry. This cannot be undone.',
    es_US: 'Al cerrar su cuenta, su página deja de estar en línea y su lista termina. No se puede deshacer.',
    en_GB: 'Closing your account takes your page offline and ends your gift list. This cannot be undone.',
  },
  spa_edit_closeaccount_contactus: {
    en_US:
      'Is something not working for you? <a href="/ContactUs">Contact us</a> first: we are happy to help.',
    es_US:
      '¿Algo no funciona como esperaba? <a href="/ContactUs">Escríbanos</a> primero: le ayudaremos con gusto.',
  },
  we_may_continue_to_send: {
    en_US: 'We may continue to send you messages about your account and your gifts.',
    es_US: 'Es posible que sigamos enviándole mensajes sobre su cuenta y sus regalos.',
  },
  we_may_continue_to_send_new: {
    en_US: 'We may continue to send you messages that your account needs, whatever you choose here.',
    es_US: 'Es posible que sigamos enviándole los mensajes que requiere su cuenta, elija lo que elija aquí.',
  },
} satisfies TextTable
