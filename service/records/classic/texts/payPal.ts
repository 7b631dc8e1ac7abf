import type { TextTable } from '@/shell/records/classic'

/** The steps of the PayPal set-up. */
export const payPalTexts = {
  msg_paypal_invalid_names: {
    en_US: 'These names do not match your PayPal account. Please enter them as they stand there.',
    es_US: 'Estos nombres no coinciden con su cuenta de PayPal. Escríbanlos tal como aparecen allí.',
  },
  msg_paypal_onboarding_continue: { en_US: 'Continue to PayPal', es_US: 'Continuar en PayPal' },
  msg_paypal_onboarding_detail: {
    en_US: 'This is what PayPal asks you for.',
    es_US: 'Esto es lo que les pedirá PayPal.',
  },
  msg_paypal_onboarding_img: {
    en_US: 'PayPal’s page with the button “Agree and Connect”',
    es_US: 'La página de PayPal con el botón «Aceptar y conectar»',
  },
  msg_paypal_onboarding_screenshot: {
    en_US: '/_assets/images/paypal/connect.png',
    es_US: '/_assets/images/paypal/connect.png',
  },
  msg_paypal_onboarding_step_1: {
    en_US: 'Sign in to PayPal, or open an account there.',
    es_US: 'Inicien sesión en PayPal o abran una cuenta.',
  },
  msg_paypal_onboarding_step_2: {
    en_US: 'Agree that your gifts are paid into it.',
    es_US: 'Acepten que sus regalos se ingresen en ella.',
  },
  msg_paypal_onboarding_title: { en_US: 'Connect PayPal with', es_US: 'Conectar PayPal con' },
  paypal_email_setup_button: {
    en_US: 'How to open a PayPal account',
    es_US: 'Cómo abrir una cuenta de PayPal',
  },
  paypal_email_setup_description: {
    en_US: 'Your gifts are paid into your PayPal account. <strong>No account yet?</strong>',
    es_US: 'Sus regalos se ingresan en su cuenta de PayPal. <strong>¿Aún no tienen una?</strong>',
  },
  paypal_email_setup_field_placeholder: { en_US: 'name@example.com', es_US: 'nombre@example.com' },
  paypal_email_setup_form_desc: {
    en_US: 'Email address of your PayPal account',
    es_US: 'Correo electrónico de su cuenta de PayPal',
  },
  paypal_launch_btn: { en_US: 'Set Up PayPal', es_US: 'Configurar PayPal' },
  paypal_settings_headline: { en_US: 'PayPal Settings', es_US: 'Opciones de PayPal' },
  paypal_setup_body_content: {
    en_US:
      'Guests pay with <strong>PayPal or a card</strong>, and the money is in your PayPal account at once. Connecting it takes about five minutes.',
    es_US:
      'Los invitados pagan con <strong>PayPal o tarjeta</strong>, y el dinero llega al momento a su cuenta de PayPal. Conectarla lleva unos cinco minutos.',
  },
  paypal_setup_disclaimer: {
    en_US: 'PayPal takes a fee from each gift: see our <a href="{{0}}">fee schedule</a>.',
    es_US: 'PayPal cobra una comisión por cada regalo: vean nuestras <a href="{{0}}">tarifas</a>.',
  },
  paypal_withdrawl_url: {
    en_US: 'https://www.paypal.com/myaccount/money/',
    es_US: 'https://www.paypal.com/myaccount/money/',
  },
  spa_confirm_email: { en_US: 'Confirm Your Email Address', es_US: 'Confirmen su correo electrónico' },
  spa_enter_bank: {
    en_US: 'Then enter your bank account, so that PayPal can link it.',
    es_US: 'Después, indiquen su cuenta bancaria para que PayPal pueda vincularla.',
  },
  spa_full_name: { en_US: 'Name:', es_US: 'Nombre:' },
  spa_inbox_paypal: {
    en_US: 'Look for an email from PayPal in your inbox, and follow the link in it.',
    es_US: 'Busquen en su bandeja de entrada un correo de PayPal y sigan el enlace.',
  },
  spa_instructions_confirm_bank: {
    en_US:
      'PayPal sends two small amounts to your bank within three days. Enter them at PayPal, and your bank account is confirmed.',
    es_US:
      'PayPal enviará dos pequeños importes a su banco en un plazo de tres días. Indíquenlos en PayPal y su cuenta quedará confirmada.',
  },
  spa_paypal_bank_description: {
    en_US: 'Almost there! PayPal wants to see these three before your guests can pay by card.',
    es_US: '¡Ya casi está! PayPal necesita estos tres datos para que sus invitados paguen con tarjeta.',
  },
  spa_paypal_bank_link: { en_US: 'Bank account linked', es_US: 'Cuenta bancaria vinculada' },
  spa_paypal_business_error: {
    en_US: 'You need a business account at PayPal. Upgrading is free; then check again.',
    es_US: 'Necesitan una cuenta Business en PayPal. El cambio es gratuito; después, vuelvan a comprobarlo.',
  },
  spa_paypal_check_btn: { en_US: 'Check My Account', es_US: 'Comprobar mi cuenta' },
  spa_paypal_email_error: {
    en_US: 'Your email address is not confirmed at PayPal yet.',
    es_US: 'Su correo electrónico aún no está confirmado en PayPal.',
  },
  spa_paypal_link_bank_error: {
    en_US: 'No bank account is linked at PayPal yet.',
    es_US: 'Aún no hay ninguna cuenta bancaria vinculada en PayPal.',
  },
  spa_paypal_turn_on_cc: {
    en_US: 'All done at PayPal? Then turn on card payments.',
    es_US: '¿Todo listo en PayPal? Activen entonces los pagos con tarjeta.',
  },
  spa_paypal_verify_names_btn: { en_US: 'Verify', es_US: 'Verificar' },
  spa_paypal_verify_names_description: {
    en_US: 'Whose PayPal account is it? Enter the names as they stand there.',
    es_US: '¿De quién es la cuenta de PayPal? Escriban los nombres tal como aparecen allí.',
  },
  spa_resend_email_verification_button: { en_US: 'Resend Email', es_US: 'Reenviar el correo' },
  spa_to_verify: {
    en_US: 'Sign in to PayPal and choose <strong>Get Verified</strong>.',
    es_US: 'Inicien sesión en PayPal y elijan <strong>Verificar</strong>.',
  },
  spa_verify: { en_US: 'Link It', es_US: 'Vincularla' },
  spa_verify_email_description: {
    en_US: 'We have sent you an email. Follow the link in it to confirm your address, then come back here.',
    es_US: 'Les hemos enviado un correo. Sigan el enlace para confirmar su dirección y vuelvan aquí.',
  },
  spa_verify_paypal: { en_US: 'Get Verified at PayPal', es_US: 'Verificarse en PayPal' },
  spa_withdraw: { en_US: 'Withdraw', es_US: 'Retirar' },
} satisfies TextTable
