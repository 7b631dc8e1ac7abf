import type { TextTable } from '@/shell/records/classic'

/** Texts shared by all classic forms: save status, buttons and fields. */
export const formTexts: TextTable = {
  btn_add: { en_US: 'Add', es_US: 'Añadir' },
  btn_added: { en_US: 'Added', es_US: 'Añadido' },
  btn_delete: { en_US: 'Delete', es_US: 'Eliminar' },
  btn_done: { en_US: 'Done', es_US: 'Listo' },
  btn_save: { en_US: 'Save', es_US: 'Guardar' },
  close: { en_US: 'Close', es_US: 'Cerrar' },
  delete_item: { en_US: 'Delete', es_US: 'Eliminar' },
  enter_honeymoon_location: {
    en_US: 'Where is your honeymoon?',
    es_US: '¿Dónde será su luna de miel?',
  },
  js_added_meanwhile: {
    en_US: '“{{0}}” has been added meanwhile. To add another one, save again.',
    es_US: '«{{0}}» se ha añadido entretanto. Para añadir otro, guarde de nuevo.',
  },
  js_changed_meanwhile: {
    en_US: 'This has been changed in the meantime. Save again to replace it.',
    es_US: 'Esto se ha cambiado entretanto. Guarde de nuevo para reemplazarlo.',
  },
  js_deleted_meanwhile: {
    en_US: 'This has been deleted meanwhile, so it can no longer be changed.',
    es_US: 'Esto se ha eliminado entretanto, así que ya no se puede cambiar.',
  },
  js_error_try_again: {
    en_US: 'Sorry, that did not work. Please try again.',
    es_US: 'Lo sentimos, no ha funcionado. Inténtelo de nuevo.',
  },
  js_email_not_confirmed: {
    en_US: 'We could not confirm that the e-mail was sent. Please check your inbox before you try again.',
    es_US: 'No sabemos si el correo se ha enviado. Mire su bandeja de entrada antes de volver a intentarlo.',
  },
  js_not_on_registry: {
    en_US: 'This is not on this registry. It was deleted, or it belongs to another one.',
    en_GB: 'This is not on this gift list. It was deleted, or it belongs to another one.',
    es_US: 'Esto no está en esta lista. Se ha eliminado o pertenece a otra.',
  },
  js_not_confirmed: {
    en_US: 'We could not confirm your change. Please check whether it was saved before you try again.',
    es_US: 'No hemos podido confirmar su cambio. Compruebe si se ha guardado antes de volver a intentarlo.',
  },
  js_not_saved: {
    en_US: 'Your changes were not saved. Please try again.',
    es_US: 'Sus cambios no se han guardado. Inténtelo de nuevo.',
  },
  lbl_deleted: { en_US: 'Deleted', es_US: 'Eliminado' },
  lbl_deleting: { en_US: 'Deleting…', es_US: 'Eliminando…' },
  lbl_error_try_again: {
    en_US: 'Sorry, there was an error. Please try again.',
    es_US: 'Lo sentimos, se ha producido un error. Inténtelo de nuevo.',
  },
  lbl_field_missing: { en_US: 'Please fill this in.', es_US: 'Rellene este campo.' },
  lbl_invalid_number: { en_US: 'Please enter a valid number.', es_US: 'Escriba un número válido.' },
  lbl_loading: { en_US: 'Loading…', es_US: 'Cargando…' },
  lbl_saved: { en_US: 'Changes saved', es_US: 'Cambios guardados' },
  lbl_saving: { en_US: 'Saving…', es_US: 'Guardando…' },
  lbl_select: { en_US: 'Select', es_US: 'Seleccionar' },
  lbl_whole_amount: {
    en_US: 'Please enter a whole amount, without cents.',
    es_US: 'Escriba un importe entero, sin centavos.',
  },
  spa_retry: { en_US: 'Retry', es_US: 'Reintentar' },
  spa_save_section_dialog: {
    en_US: 'You have changes here that are not saved yet.',
    es_US: 'Tiene cambios que aún no se han guardado.',
  },
}
