import { createPinia } from 'pinia'

/**
 * The stores of the registry app. Each file of this folder is one store, and its name is the store's id. A store is
 * created when a screen first uses it, so a page loads only what it shows.
 */
export const registryStore = createPinia()
