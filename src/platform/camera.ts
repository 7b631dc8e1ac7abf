import { phoneBridge } from './phone'

/** Whether the app may use the camera. Rejects without the permissions plugin. */
export async function isCameraAllowed({ ask }: { ask: boolean }): Promise<boolean> {
  const permissions = phoneBridge()?.plugins?.permissions
  if (!permissions) throw new Error('The permissions plugin is missing')
  const { hasPermission } = await new Promise<{ hasPermission: boolean }>((resolve, reject) => {
    const request = ask ? 'requestPermission' : 'checkPermission'
    permissions[request](permissions.CAMERA, resolve, reject)
  })
  return hasPermission
}
