import { isCameraAllowed } from '@/platform/camera'

class CameraDeniedError extends Error {
  override name = 'CameraDeniedError'
}

/** Resolves when the camera may be used, after asking for permission if necessary. Only Android needs this. */
export async function checkAndRequestCameraPermission(): Promise<void> {
  if (await isCameraAllowed({ ask: false })) return
  let isAllowed: boolean
  try {
    isAllowed = await isCameraAllowed({ ask: true })
  } catch (error) {
    console.error('Error requesting permission', error)
    throw error
  }
  if (!isAllowed) throw new CameraDeniedError('The camera may not be used')
}
