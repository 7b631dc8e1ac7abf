import { withOwnTexts } from '../shell/texts'

export const getString = withOwnTexts({
  balance_payout_fee: { en_US: 'Zero Fees!', es_US: '¡Sin comisiones!' },
  balance_payout_name: { en_US: 'My Wishvale Balance', es_US: 'Mi saldo de Wishvale' },
  balance_payout_way: {
    en_US: 'Withdraw via popular gift cards',
    es_US: 'Retírelo con tarjetas regalo de muchas marcas',
  },
  bank_payout_fee: { en_US: '2.4% + $0.30 fee per gift', es_US: 'Comisión de 2.4% + $0.30 por regalo' },
  bank_payout_name: { en_US: 'My Bank Account', es_US: 'Mi cuenta bancaria' },
  bank_payout_way: { en_US: 'Powered by WePay (Chase)', es_US: 'Con la tecnología de WePay (Chase)' },
  btn_skip_for_now: { en_US: 'Skip for now', es_US: 'Omitir por ahora' },
  hashtag_example: { en_US: 'anaandben', es_US: 'anaybenito' },
  lbl_setup_cash_type: { en_US: 'What is it for?', es_US: '¿Para qué es?' },
  lbl_setup_currency: { en_US: 'Currency', es_US: 'Moneda' },
  lbl_setup_nights: { en_US: 'How long is your honeymoon?', es_US: '¿Cuánto dura su luna de miel?' },
  lbl_setup_registry_type: { en_US: 'Registry', es_US: 'Lista', en_GB: 'Gift list' },
  low_fee: { en_US: 'low-fee', es_US: 'tarifa reducida' },
  low_fee_canada: {
    en_US: 'Click {{0}} to learn more about Canadian pricing disclosures.',
    es_US: 'Haga clic {{0}} para saber más sobre las tarifas en Canadá.',
  },
  low_fee_canada_link: { en_US: 'here', es_US: 'aquí' },
  low_fee_info: {
    en_US:
      'Great! By signing up, you’re automatically enrolled in our {{0}}% + $0.30 / transaction online payment processing. Don’t worry, you can turn it off\u00A0if\u00A0you\u00A0want.',
    es_US:
      '¡Genial! Al registrarse, activa automáticamente nuestros pagos en línea con {{0}}% + $0.30 por transacción. No se preocupe, puede desactivarlos si\u00A0lo\u00A0desea.',
  },
  suggest_another_hashtag: { en_US: 'Suggest another one', es_US: 'Sugerir otra' },
})
