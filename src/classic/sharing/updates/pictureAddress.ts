import { App } from '../../shell/app'

/** A picture of an update, which the service names with or without its host. */
export const pictureAddress = (path: string) =>
  path.startsWith('/') ? App.cloudDomainForAWS.replace(/\/$/, '') + path : path
