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
  lbl_error_try_again: {
    en_US: 'There was an error, please try again.',
    es_US: 'Hubo un error, por favor intente de nuevo.',
  },
}

export const getString = createGetString(() => xlationStrings, { tellsMissing: () => pageSession.isDebug })
