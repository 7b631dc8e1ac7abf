import type { TextTable } from '@/shell/records/classic'

/** Texts shared by all classic forms: save status, buttons and fields. */
export const formTexts = {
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
  js_error_try_again: {
    en_US: 'Sorry, that did not work. Please try again.',
    es_US: 'Lo sentimos, no ha funcionado. Inténtelo de nuevo.',
  },
  lbl_deleted: { en_US: 'Deleted', es_US: 'Eliminado' },
  lbl_deleting: { en_US: 'Deleting…', es_US: 'Eliminando…' },
  lbl_error_try_again: {
    en_US: 'Sorry, there was an error. Please try again.',
    es_US: 'Lo sentimos, se ha producido un error. Inténtelo de nuevo.',
  },
  lbl_invalid_number: { en_US: 'Please enter a valid number.', es_US: 'Escriba un número válido.' },
  lbl_loading: { en_US: 'Loading…', es_US: 'Cargando…' },
  lbl_saved: { en_US: 'Changes saved', es_US: 'Cambios guardados' },
  lbl_saving: { en_US: 'Saving…', es_US: 'Guardando…' },
  lbl_select: { en_US: 'Select', es_US: 'Seleccionar' },
  spa_retry: { en_US: 'Retry', es_US: 'Reintentar' },
  spa_save_section_dialog: {
    en_US: 'You have changes here that are not saved yet.',
    es_US: 'Tiene cambios que aún no se han guardado.',
  },
} satisfies TextTable
