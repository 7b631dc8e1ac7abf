import type { TextTable } from '@/shell/records/classic'

/** The gifts that the couple has received, and those it records itself. */
export const giftTexts = {
  all_gifts_received: { en_US: 'All Gifts Received', es_US: 'Todos los regalos' },
  btn_book_now: { en_US: 'Book Now', es_US: 'Reservar' },
  by: { en_US: 'by', es_US: 'por' },
  error_provide_name: {
    en_US: 'Please enter the name of the giver, in plain letters.',
    es_US: 'Escriban el nombre de quien lo regaló, con letras sencillas.',
  },
  error_provide_title: { en_US: 'Please say what the gift was.', es_US: 'Escriban qué regalo era.' },
  from: { en_US: 'from', es_US: 'de' },
  gift_card_footer_disclosure_amazon: {
    en_US: 'Amazon is not a sponsor of this promotion. Amazon gift cards are redeemable at its shop only.',
    es_US: 'Amazon no patrocina esta promoción. Sus tarjetas regalo solo se pueden canjear en su tienda.',
  },
  gift_card_footer_disclosure_generic: {
    en_US:
      'Gift cards are subject to the terms of their brands, which are no sponsors of Wishvale. Funds that were redeemed cannot be returned to your balance.',
    es_US:
      'Las tarjetas regalo se rigen por las condiciones de sus marcas, que no patrocinan a Solmara. Los fondos canjeados no pueden volver a su saldo.',
  },
  gift_has_been_pledged: { en_US: 'A gift has been pledged', es_US: 'Les han prometido un regalo' },
  gift_opened_plural: {
    en_US: '<strong>%s</strong> Gifts Opened',
    es_US: '<strong>%s</strong> regalos abiertos',
  },
  gift_opened_singular: {
    en_US: '<strong>%s</strong> Gift Opened',
    es_US: '<strong>%s</strong> regalo abierto',
  },
  gift_pledged_plural: {
    en_US: '<strong>%s</strong> Gifts Pledged',
    es_US: '<strong>%s</strong> regalos prometidos',
  },
  gift_pledged_singular: {
    en_US: '<strong>%s</strong> Gift Pledged',
    es_US: '<strong>%s</strong> regalo prometido',
  },
  guest_will_pay_via: { en_US: 'Your guest will pay by', es_US: 'Su invitado pagará con' },
  hour_ago_short_singular: { en_US: '{{0}} hour ago', es_US: 'hace {{0}} hora' },
  hours_ago_short_plural: { en_US: '{{0}} hours ago', es_US: 'hace {{0}} horas' },
  lbl_audible_instructions: {
    en_US: 'Reveal your code, then redeem it on Audible to start your membership.',
    es_US: 'Descubran su código y canjéenlo en Audible para empezar.',
  },
  lbl_book_deals: { en_US: 'See our travel deals', es_US: 'Vean nuestras ofertas de viaje' },
  lbl_gift_amount: { en_US: 'Amount (optional)', es_US: 'Importe (opcional)' },
  lbl_gift_note: {
    en_US: 'We have sent a thank-you note',
    es_US: 'Ya hemos enviado una nota de agradecimiento',
  },
  lbl_gift_title: { en_US: 'What was it?', es_US: '¿Qué era?' },
  lbl_gifts_add: { en_US: 'Add Offline Gift', es_US: 'Añadir un regalo recibido' },
  lbl_gifts_edit: { en_US: 'Edit Offline Gift', es_US: 'Editar el regalo recibido' },
  lbl_gifts_received: { en_US: 'Gifts Received', es_US: 'Regalos recibidos' },
  lbl_giver_email: { en_US: 'Email (optional)', es_US: 'Correo electrónico (opcional)' },
  lbl_giver_name: { en_US: 'Who gave it?', es_US: '¿Quién lo regaló?' },
  lbl_prime_instructions: {
    en_US: 'Reveal your code, then redeem it on Amazon to start your Prime membership.',
    es_US: 'Descubran su código y canjéenlo en Amazon para empezar con Prime.',
  },
  lbl_ready_to_book: {
    en_US: 'Ready to book your honeymoon?',
    es_US: '¿Listos para reservar su luna de miel?',
  },
  let_it_be_a_surprise: {
    en_US: 'Let it be a surprise until it arrives',
    es_US: 'Que sea una sorpresa hasta que llegue',
  },
  looks_like_no_gifts: {
    en_US: 'Looks like you have no gifts yet.',
    es_US: 'Parece que aún no tienen regalos.',
  },
  mark_as_received: { en_US: 'Mark as Received', es_US: 'Marcar como recibido' },
  mark_as_received_before_thank_you_note: {
    en_US: 'Once it has arrived, mark it as received. Then you can send a thank-you note.',
    es_US: 'Cuando haya llegado, márquenlo como recibido. Después podrán enviar una nota de agradecimiento.',
  },
  minute_ago_short_singular: { en_US: '{{0}} min ago', es_US: 'hace {{0}} min' },
  minutes_ago_short_plural: { en_US: '{{0}} min ago', es_US: 'hace {{0}} min' },
  mm_share_btnname1: { en_US: 'Share Your Registry', es_US: 'Compartir su lista' },
  msg_provide_email: {
    en_US: 'Please enter a valid email address.',
    es_US: 'Escriban una dirección de correo válida.',
  },
  note_sent: { en_US: 'Note Sent', es_US: 'Nota enviada' },
  now: { en_US: 'Just now', es_US: 'Ahora mismo' },
  num_unopened_gifts: {
    en_US: 'You have <strong>{{num}} new gifts</strong>!',
    es_US: '¡Tienen <strong>{{num}} regalos nuevos</strong>!',
  },
  offline: { en_US: 'offline', es_US: 'en persona' },
  one_unopened_gift: {
    en_US: 'You have <strong>a new gift</strong>!',
    es_US: '¡Tienen <strong>un regalo nuevo</strong>!',
  },
  open_gift: { en_US: 'Open Gift', es_US: 'Abrir el regalo' },
  or: { en_US: 'or', es_US: 'o' },
  pledged: { en_US: 'Pledged', es_US: 'Prometido' },
  received: { en_US: 'Received', es_US: 'Recibido' },
  redeem_code: { en_US: 'Redeem Code', es_US: 'Canjear el código' },
  reveal_code: { en_US: 'Reveal Code', es_US: 'Descubrir el código' },
  reveal_the_gift: { en_US: 'reveal the gift now', es_US: 'descubran el regalo ahora' },
  send_note: { en_US: 'Send Note', es_US: 'Enviar una nota' },
  send_view_notes: { en_US: 'Send or View Notes', es_US: 'Enviar o ver notas' },
  via: { en_US: 'via', es_US: 'por' },
  your_code: { en_US: 'Your code', es_US: 'Su código' },
} satisfies TextTable
