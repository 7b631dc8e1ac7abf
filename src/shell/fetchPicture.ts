import axios from 'axios'
import { TIME_LIMIT } from './http'

/**
 * Loads a picture as a data URL, for phone plugins that need one. The request has no session data, because the
 * picture can be on another host.
 */
export async function fetchPicture(address: string): Promise<string> {
  const { data } = await axios.get<Blob>(address, { responseType: 'blob', timeout: TIME_LIMIT })
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error ?? new Error('The picture could not be read'))
    reader.readAsDataURL(data)
  })
}
