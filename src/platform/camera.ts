import { phoneBridge } from './phone'

/** The phone's answer to whether the app may use the camera. Rejects where the phone cannot say. */
export async function isCameraAllowed({ ask }: { ask: boolean }): Promise<boolean> {
  const permissions = phoneBridge()?.plugins?.permissions
  if (!permissions) throw new Error('The phone does not tell about camera permission')
  const { hasPermission } = await new Promise<{ hasPermission: boolean }>((resolve, reject) => {
    const request = ask ? 'requestPermission' : 'checkPermission'
    permissions[request](permissions.CAMERA, resolve, reject)
  })
  return hasPermission
}
