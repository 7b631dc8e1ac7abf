import type { TextTable } from '@/shell/records/classic'

/** E-mails in the couple's name, and notes about gifts. */
export const messageTexts = {
  casual_email_sent: { en_US: 'Thank-you e-mail', es_US: 'Correo de agradecimiento' },
  // The names of the regions ("in Europe") are English.
  honeymoon_greeting: {
    en_US: 'Greetings from our honeymoon {{from}}',
    es_US: 'Saludos de nuestra luna de miel',
  },
  honeymoon_greeting_photo_tip: {
    en_US: 'A photo from your trip makes the nicest postcard.',
    es_US: 'Una foto de su viaje es la mejor postal.',
  },
  honeymoon_greetings_sent: { en_US: 'Honeymoon greeting', es_US: 'Saludo de la luna de miel' },
  js_hide: { en_US: 'Hide', es_US: 'Ocultar' },
  lbl_add_message: { en_US: 'Write your message', es_US: 'Escriba su mensaje' },
  lbl_casual_email: { en_US: 'Thank-you e-mail', es_US: 'Correo de agradecimiento' },
  lbl_contact: { en_US: 'contact', es_US: 'contacto' },
  lbl_honeymoon_greetings: { en_US: 'Honeymoon greeting', es_US: 'Saludo de la luna de miel' },
  lbl_message: { en_US: 'Message', es_US: 'Mensaje' },
  lbl_no_sent_messages: { en_US: 'Nothing sent yet.', es_US: 'Aún no ha enviado nada.' },
  lbl_notes: { en_US: 'Notes', es_US: 'Notas' },
  lbl_notes_sent: { en_US: 'note%s sent', es_US: 'nota%s enviada%s' },
  lbl_recipient: { en_US: 'recipient', es_US: 'destinatario' },
  lbl_recipient_s: { en_US: 'To', es_US: 'Para' },
  lbl_recipients: { en_US: 'recipients', es_US: 'destinatarios' },
  lbl_send: { en_US: 'Send', es_US: 'Enviar' },
  lbl_sending: { en_US: 'Sending…', es_US: 'Enviando…' },
  lbl_sent: { en_US: 'Sent', es_US: 'Enviado' },
  lbl_sent_messages: { en_US: 'Sent E-mails', es_US: 'Correos enviados' },
  lbl_subject: { en_US: 'Subject', es_US: 'Asunto' },
  lbl_update_on_wv: { en_US: 'Update for your followers', es_US: 'Novedad para sus seguidores' },
  remove: { en_US: 'Remove', es_US: 'Quitar' },
  send_note_to: { en_US: 'Send a note to', es_US: 'Enviar una nota a' },
  send_verification: { en_US: 'Resend verification e-mail', es_US: 'Reenviar correo de verificación' },
  sharing_compose_message: { en_US: 'Write an E-mail', es_US: 'Escribir un correo' },
  sharing_have_message: { en_US: 'You have a message from', es_US: 'Tiene un mensaje de' },
  sharing_preview_message: { en_US: 'Preview', es_US: 'Vista previa' },
  sharing_unsaved_draft: {
    en_US: 'Your message is not sent yet.',
    es_US: 'Su mensaje aún no se ha enviado.',
  },
  sharing_view_message: { en_US: 'Your E-mail', es_US: 'Su correo' },
  sharing_view_our_wishvale: { en_US: 'Visit our page', es_US: 'Visite nuestra página' },
  sharing_wedding_guests: { en_US: 'Wedding guests', es_US: 'Invitados a la boda' },
  thank_you_contributing_wishvale: {
    en_US: 'Thank you so much for your gift! We are so happy that you are part of this.',
    es_US: '¡Muchas gracias por su regalo! Nos alegra mucho que formen parte de esto.',
  },
  thank_you_exclaimation: { en_US: 'Thank you!', es_US: '¡Gracias!' },
  tip: { en_US: 'Tip', es_US: 'Consejo' },
} satisfies TextTable
