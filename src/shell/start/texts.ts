import { pageSession } from '../session/session'
import { createGetString } from '../getString'
import type { TextTable } from '../records/classic'

const xlationStrings: TextTable = {
  js_full_name: {
    en_US: 'Please provide your full name.',
    es_US: 'Proporciona tu nombre completo.',
  },
  lbl_proper_email: {
    en_US: 'Please use a proper e-mail address.',
    es_US: 'Utiliza una dirección de correo electrónico adecuada.',
  },
  lbl_please_min_4_chars: {
    en_US: 'Please use at least four characters',
    es_US: 'Por favor, usar por lo menos cuatro caracteres',
  },
  lbl_allow_storage: {
    en_US:
      'Your browser blocks cookies, so you cannot stay logged in. Please allow them and reload this page.',
    es_US:
      'Tu navegador bloquea las cookies, por lo que no puedes mantener la sesión iniciada. Permítelas y vuelve a cargar esta página.',
  },
  lbl_session_ended: {
    en_US: 'You have been logged out because your session has ended. Please log in again.',
    es_US: 'Tu sesión ha terminado. Vuelve a iniciar sesión.',
  },
  lbl_error_try_again: {
    en_US: 'There was an error, please try again.',
    es_US: 'Hubo un error, por favor intente de nuevo.',
  },
}

export const getString = createGetString(() => xlationStrings, { tellsMissing: () => pageSession.isDebug })
