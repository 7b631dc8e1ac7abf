import { createPinia } from 'pinia'

/**
 * Everything the registry app has loaded from the server: one module a file in this folder, the file's name its
 * id. A module comes into being when a screen first uses it, so a page loads only what it shows.
 */
export const registryStore = createPinia()
