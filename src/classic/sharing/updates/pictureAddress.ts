import { App } from '../../shell/app'

/** The URL of an update's picture, which the server sends with or without the host. */
export const pictureAddress = (path: string) =>
  path.startsWith('/') ? App.cloudDomainForAWS.replace(/\/$/, '') + path : path
