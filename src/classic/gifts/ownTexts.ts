import { withOwnTexts } from '../shell/texts'

export const getString = withOwnTexts({
  js_email_not_confirmed: {
    en_US: 'We could not confirm that the e-mail was sent. Please check your inbox before you try again.',
    es_US: 'No sabemos si el correo se ha enviado. Mire su bandeja de entrada antes de volver a intentarlo.',
  },
  payment_cash: { en_US: 'cash', es_US: 'efectivo' },
  payment_check: { en_US: 'check', es_US: 'cheque', en_GB: 'cheque' },
  spa_option_off_meanwhile: {
    en_US:
      'This option has been switched off meanwhile. To offer it again, save with the option switched on.',
    es_US:
      'Esta opción se ha desactivado entretanto. Para ofrecerla de nuevo, guarde con la opción activada.',
  },
  spa_option_set_up_meanwhile: {
    en_US: '“{{0}}” has been set up meanwhile. To replace it, please check all fields and save again.',
    es_US:
      '«{{0}}» se ha configurado entretanto. Para reemplazarla, revise todos los campos y guarde de nuevo.',
  },
})
