import axios from 'axios'
import { settings } from '../settings'

export interface InstagramPicture {
  id: string
  thumbnail: string
  picture: string
}

interface Media {
  id?: string
  type?: string
  images?: { thumbnail?: { url?: string }; standard_resolution?: { url?: string } }
}

interface MediaReply {
  data?: Media[]
  meta?: { error_type?: string }
}

/** The access token has expired: the couple has to sign in again. */
export class InstagramSignInNeeded extends Error {}

export function instagramSignInAddress(clientId: string, returnAddress: string): string {
  const query = new URLSearchParams({
    client_id: clientId,
    redirect_uri: returnAddress,
    response_type: 'code',
  })
  return `${settings.instagram}/oauth/authorize/?${query}`
}

export async function readInstagramPictures(accessToken: string): Promise<InstagramPicture[]> {
  const { data: reply } = await axios
    .get<MediaReply | undefined>(`${settings.instagram}/v1/users/self/media/recent/`, {
      params: { access_token: accessToken },
      timeout: 30_000,
      validateStatus: () => true,
    })
    .catch(() => {
      // The original error contains the token, which must not end up in a log.
      throw new Error('No response from Instagram')
    })
  if (reply?.meta?.error_type === 'OAuthAccessTokenException') throw new InstagramSignInNeeded()
  if (!Array.isArray(reply?.data)) throw new Error('Instagram sent no pictures')
  return reply.data.flatMap(({ id, type, images }) => {
    const [thumbnail, picture] = [images?.thumbnail?.url, images?.standard_resolution?.url]
    return type === 'image' && id && thumbnail && picture ? [{ id, thumbnail, picture }] : []
  })
}
