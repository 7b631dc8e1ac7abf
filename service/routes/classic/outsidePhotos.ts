import type { Context } from 'hono'
import type { ServiceApp } from '../../app'
import { page } from '../publicPages'
import { originOf } from '../webForm'

const FOLDER = '/_assets/images/outside'
const INSTAGRAM = '/local-service/instagram'
const TOKEN = 'instagram-token'

const picture = (context: Context, name: string, size: 't' | 'l') =>
  `${originOf(context)}${FOLDER}/${name}_${size}.jpg`

const holidays = [
  'coast-boat',
  'city-evening',
  'lake-cabin',
  'mountains-hike',
  'table-dinner',
  'coast-morning',
]

/** Search words for the illustrations. */
const scenes: [RegExp, string][] = [
  [/sea|beach|boat|sail|surf|coast|playa|barco|mar\b/i, 'coast'],
  [/mountain|hik|ski|snow|climb|monta/i, 'mountains'],
  [/din(ner|e)|food|wine|table|restaurant|cena|vino/i, 'table'],
  [/city|hotel|museum|paris|rome|ciudad/i, 'city'],
  [/lake|cabin|canoe|fish|lago/i, 'lake'],
]

/** Replaces Facebook's script on the page. */
const facebookScript = (origin: string) => `(() => {
  const KEY = 'facebook-permission'
  const albums = [['honeymoon-ideas', 'Honeymoon Ideas'], ['engagement', 'Our Engagement']]
  const names = ${JSON.stringify(holidays)}
  const address = (name, size) => ${JSON.stringify(origin + FOLDER)} + '/' + name + '_' + size + '.jpg'
  const isAllowed = () => sessionStorage.getItem(KEY) === 'yes'
  const answers = {
    albums: () => albums.map(([id, name]) => ({ id, name, picture: { data: { url: address('coast-' + id, 't') } } })),
    photos: (id) => names.map((name) => ({ id: name, picture: address(name + '-' + id, 't'), source: address(name + '-' + id, 'l') })),
  }
  window.FB = {
    init() {},
    getAuthResponse: () => (isAllowed() ? { accessToken: 'facebook-token' } : null),
    logout(done) { sessionStorage.removeItem(KEY); done?.() },
    login(done) {
      if (!confirm('Facebook: may Wishvale see your photos?')) return done({ error: 'refused' })
      sessionStorage.setItem(KEY, 'yes')
      done({ authResponse: { accessToken: 'facebook-token' } })
    },
    api(path, ...rest) {
      const [, owner, list] = /^\\/?([^/]+)\\/(\\w+)/.exec(path) ?? []
      const data = list === 'permissions'
        ? [{ permission: 'user_photos', status: isAllowed() ? 'granted' : 'declined' }]
        : isAllowed() ? answers[list]?.(owner) ?? [] : []
      setTimeout(() => rest.at(-1)({ data }), 200)
    },
  }
  window.fbAsyncInit?.()
})()`

/** Simulates the external sources of photos. Nothing is loaded from the internet. */
export function outsidePhotoRoutes(app: ServiceApp): void {
  app.get('/SendInfo/itemimagesearch', (context) => {
    const query = context.req.query('q') ?? ''
    const scene = scenes.find(([words]) => words.test(query))?.[1] ?? ''
    const words = query.toLowerCase().replace(/[^a-z\d]+/g, '-')
    const items = Array.from({ length: 9 }, (_, index) => {
      const name = `${scene}-${words}-${index + 1}`
      return { link: picture(context, name, 'l'), image: { thumbnailLink: picture(context, name, 't') } }
    })
    return context.json({ items })
  })

  app.get(`${INSTAGRAM}/oauth/authorize/`, (context) => {
    const target = context.req.query('redirect_uri') ?? ''
    // Only our own origin may receive the result.
    if (!target.startsWith(`${originOf(context)}/`)) return context.notFound()
    const actions = '<a href="/InstagramAuth?code=local">Allow</a> <a href="/InstagramAuth">Not now</a>'
    return context.html(page('Instagram', 'May Wishvale see your pictures?', 'city-instagram', actions))
  })
  app.get('/InstagramAuth', (context) => {
    const result = context.req.query('code') ? { access_token: TOKEN } : { error_message: 'Refused' }
    const script = `<script>opener?.App?.instagram?.authCallback(${JSON.stringify(result)}, window)</script>`
    return context.html(page('Back to Wishvale', 'This window can be closed.', 'city-instagram', script))
  })
  app.get(`${INSTAGRAM}/v1/users/self/media/recent/`, (context) => {
    if (context.req.query('access_token') !== TOKEN) {
      return context.json({ meta: { error_type: 'OAuthAccessTokenException' } }, 400)
    }
    const data = holidays.map((name, index) => ({
      id: name,
      type: index === 2 ? 'video' : 'image',
      images: {
        thumbnail: { url: picture(context, name, 't') },
        standard_resolution: { url: picture(context, name, 'l') },
      },
    }))
    return context.json({ data })
  })

  app.get('/local-service/facebook.js', (context) =>
    context.body(facebookScript(originOf(context)), 200, { 'Content-Type': 'text/javascript' }),
  )
}
