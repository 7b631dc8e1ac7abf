import { createGetString } from '@/shell/getString'
import { App } from './app'

const toldMissing = new Set<string>()

function isFirstMiss(key: string): boolean {
  const isFirst = !toldMissing.has(key)
  toldMissing.add(key)
  return isFirst
}

type OwnTexts = Record<string, { en_US: string; es_US: string; en_GB?: string }>

/** The app's own texts of the gift list and of several areas. The others are in the `ownTexts.ts` of their area. */
const sharedTexts: OwnTexts = {
  items_move: { en_US: 'Move', es_US: 'Mover' },
  items_none_yet: {
    en_US: 'Nothing here yet. What would make you happy? Add your first wish.',
    es_US: 'Aún no hay nada. ¿Qué les haría ilusión? Añadan su primer deseo.',
  },
  js_added_meanwhile: {
    en_US: '“{{0}}” has been added meanwhile. To add another one, save again.',
    es_US: '«{{0}}» se ha añadido entretanto. Para añadir otro, guarde de nuevo.',
  },
  js_both_may_be_added: {
    en_US:
      'Your last attempt may have been saved after all, or may still be. Save again to add this one, too.',
    es_US:
      'Es posible que su último intento se haya guardado o se guarde todavía. Guarde de nuevo para añadir también este.',
  },
  js_changed_meanwhile: {
    en_US: 'This has been changed in the meantime. Save again to replace it.',
    es_US: 'Esto se ha cambiado entretanto. Guarde de nuevo para reemplazarlo.',
  },
  js_deleted_meanwhile: {
    en_US: 'This has been deleted meanwhile, so it can no longer be changed.',
    es_US: 'Esto se ha eliminado entretanto, así que ya no se puede cambiar.',
  },
  js_not_confirmed: {
    en_US: 'We could not confirm your change. Please check whether it was saved before you try again.',
    es_US: 'No hemos podido confirmar su cambio. Compruebe si se ha guardado antes de volver a intentarlo.',
  },
  js_not_on_registry: {
    en_US: 'This is not on this registry. It was deleted, or it belongs to another one.',
    en_GB: 'This is not on this gift list. It was deleted, or it belongs to another one.',
    es_US: 'Esto no está en esta lista. Se ha eliminado o pertenece a otra.',
  },
  js_not_saved: {
    en_US: 'Your changes were not saved. Please try again.',
    es_US: 'Sus cambios no se han guardado. Inténtelo de nuevo.',
  },
  lbl_field_missing: { en_US: 'Please fill this in.', es_US: 'Rellene este campo.' },
  lbl_gift: { en_US: 'gift', es_US: 'regalo' },
  lbl_whole_amount: {
    en_US: 'Please enter a whole amount, without cents.',
    es_US: 'Escriba un importe entero, sin centavos.',
  },
}

/** Creates a `getString` that also has these texts. A text that the server sends comes first. */
export const withOwnTexts = (texts: OwnTexts) =>
  createGetString(() => App.xlationStrings ?? {}, {
    own: { ...sharedTexts, ...texts },
    tellsMissing: isFirstMiss,
  })

/** The text for a key in the page's language. */
export const getString = withOwnTexts({})

/** The two parts of a text around "{{0}}", where a screen puts a link. */
export const aroundLink = (text: string) => text.split('{{0}}') as [before: string, after?: string]

/** Replaces "{{0}}", "{{1}}" … in a text. Placeholders without a value stay unchanged. */
export function format(text: string, ...values: (string | number)[]): string {
  return text.replace(/\{\{(\d+)\}\}/g, (place, index) => String(values[Number(index)] ?? place))
}
