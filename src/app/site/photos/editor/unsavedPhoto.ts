import { computed } from 'vue'

/** Stands for a photo in the editor, in place of the stored one. */
export const NEW_PHOTO = 'new'

/**
 * The editor's `unsaved` for a form with the field `photo`, which then warns before it replaces a photo that the partner
 * has just saved.
 */
export const unsavedPhotoIn = (formData: { photo: number | string }, storedPhoto: () => number | string) =>
  computed({
    get: () => formData.photo === NEW_PHOTO,
    set: (isUnsaved) => (formData.photo = isUnsaved ? NEW_PHOTO : storedPhoto()),
  })
