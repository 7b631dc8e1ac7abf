import type { Plugin } from 'vite'

/** Browsers use the adapter for XMLHttpRequest. The others are only offered to users of the library. */
const unused: Record<string, string> = {
  'adapters/fetch.js': 'export const getFetch = () => null; export const isFetchAdapter = () => false',
  'cancel/CancelToken.js': 'export default undefined',
  'helpers/formDataToJSON.js': 'export default undefined',
  'helpers/HttpStatusCode.js': 'export default undefined',
}

/** Leaves out parts of axios that the app does not use. */
export const withoutUnusedAxios = (): Plugin => ({
  name: 'wishvale-without-unused-axios',
  apply: 'build',
  load: {
    filter: {
      id: /\/axios\/lib\/(adapters\/fetch|cancel\/CancelToken|helpers\/(formDataToJSON|HttpStatusCode))\.js$/,
    },
    handler: (id) => unused[id.split('/').slice(-2).join('/')],
  },
})
