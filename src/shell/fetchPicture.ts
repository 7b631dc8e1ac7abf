import axios from 'axios'
import { TIME_LIMIT } from './http'

/**
 * A picture as a data address, for phone plugins that take no other. It may lie on another host, so it is fetched
 * without the couple's session.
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
