import type { Plugin } from 'vite'

/** Leaves out the adapter of axios for `fetch`: browsers use the one for XMLHttpRequest. */
export const withoutFetchAdapter = (): Plugin => ({
  name: 'wishvale-without-fetch-adapter',
  apply: 'build',
  load: {
    filter: { id: /\/axios\/lib\/adapters\/fetch\.js$/ },
    handler: () => 'export const getFetch = () => null',
  },
})
