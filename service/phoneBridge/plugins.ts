import { showDialog } from './dialogs'
import { hasSocialApps, isPlatform } from './platform'

type Done<Value = void> = (value: Value) => void

/**
 * Plugin calls of the app trigger an event on the page: `addEventListener('phone:call', ({ detail }) => …)` with
 * `detail.plugin`, `.method` and `.values`.
 */
function tell(plugin: string, method: string, ...values: unknown[]): void {
  dispatchEvent(new CustomEvent('phone:call', { detail: { plugin, method, values } }))
}

/** Lets tests and the console trigger events of the phone: `dispatchEvent(new CustomEvent(name, { detail }))`. */
function when(name: string, act: (detail: unknown) => void): void {
  addEventListener(name, (event) => act((event as CustomEvent<unknown>).detail))
}

/** `phone:push` simulates a tap on a notification, with its additional data as `detail`. */
const OneSignal = {
  initialize: (appId: string) => tell('push', 'initialize', appId),
  login: (userId: string) => tell('push', 'login', userId),
  logout: () => tell('push', 'logout'),
  Notifications: {
    requestPermission(fallbackToSettings: boolean) {
      tell('push', 'requestPermission', fallbackToSettings)
      return Promise.resolve(true)
    },
    addEventListener(_type: 'click', listener: Done<{ notification: { additionalData: unknown } }>) {
      when('phone:push', (additionalData) => listener({ notification: { additionalData } }))
    },
  },
}

/** `phone:link` simulates a deep link, with the URL as `detail`. Other tabs post it to this channel. */
const appsFlyer = {
  registerOnAppOpenAttribution(done: Done<string>) {
    const open = (link: unknown) => done(JSON.stringify({ type: 'onAppOpenAttribution', data: { link } }))
    when('phone:link', open)
    new BroadcastChannel('phone:link').onmessage = ({ data }) => open(data)
  },
  initSdk(options: unknown, done?: Done<string>) {
    tell('attribution', 'initSdk', options)
    done?.('ok')
  },
  logEvent(name: string, values: unknown, done?: Done<string>) {
    tell('attribution', 'logEvent', name, values)
    done?.('ok')
  },
}

const nativepagetransitions = {
  slide(options: unknown, done?: Done) {
    tell('transitions', 'slide', options)
    done?.()
  },
  executePendingTransition: (done?: Done) => done?.(),
}

const socialsharing = {
  canShareVia: (
    _app: string,
    _text: string,
    _subject: unknown,
    _file: unknown,
    _link: unknown,
    yes: Done,
    no: Done,
  ) => (hasSocialApps ? yes() : no()),
  share(message: string, _subject: unknown, file: string, _link: unknown, done?: Done) {
    tell('sharing', 'share', message, file)
    void showDialog({ title: 'Share', message, buttons: ['Twitter'] }).then(() => done?.())
  },
  shareViaTwitter(message: string, file: string, _link: unknown, done?: Done) {
    tell('sharing', 'shareViaTwitter', message, file)
    void showDialog({ title: 'Twitter', message, buttons: ['Post'] }).then(() => done?.())
  },
}

export const Instagram = {
  isInstalled: (done: (error: unknown, installed: boolean) => void) => done(null, hasSocialApps),
  share(picture: string, done?: Done<unknown>) {
    tell('sharing', 'shareToInstagram', picture)
    void showDialog({ title: 'Instagram', message: 'Share this picture?', buttons: ['Share'] }).then(() =>
      done?.(null),
    )
  },
}

const permissions = {
  CAMERA: 'android.permission.CAMERA',
  checkPermission: (_name: string, done: Done<{ hasPermission: boolean }>) =>
    done({ hasPermission: !isPlatform('android') || sessionStorage.getItem('phone-camera') === 'yes' }),
  async requestPermission(_name: string, done: Done<{ hasPermission: boolean }>) {
    const answer = await showDialog({
      title: 'Camera',
      message: 'Allow Wishvale to take pictures and record video?',
      buttons: ['Deny', 'Allow'],
    })
    if (answer === 2) sessionStorage.setItem('phone-camera', 'yes')
    done({ hasPermission: answer === 2 })
  },
}

export const plugins = { OneSignal, appsFlyer, nativepagetransitions, socialsharing }

export const cordovaPlugins = {
  clipboard: {
    copy: (text: string, done?: Done, failed?: Done<unknown>) =>
      void navigator.clipboard.writeText(text).then(done, failed),
  },
  firebase: {
    analytics: {
      logEvent: (name: string, values: unknown) => tell('analytics', 'logEvent', name, values),
      setUserId: (id: string) => tell('analytics', 'setUserId', id),
    },
  },
  permissions,
}
