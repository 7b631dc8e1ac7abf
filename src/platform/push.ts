import { attempt } from './attempt'
import { pageGlobal } from './pageGlobals'

interface NotificationClick {
  notification?: { additionalData?: unknown }
}

interface PushPlugin {
  initialize(appId: string): void
  login(userId: string): void
  logout(): void
  Notifications: {
    requestPermission(fallbackToSettings: boolean): Promise<boolean>
    addEventListener(type: 'click', listener: (click: NotificationClick) => void): void
  }
}

const plugin = () => pageGlobal<{ OneSignal?: PushPlugin }>('plugins')?.OneSignal

export const pushNotifications = {
  get isPresent(): boolean {
    return plugin() !== undefined
  },
  /** Asks for permission and registers the user. `onTap` gets the data of every notification that is tapped. */
  start(appId: string, userId: string, onTap: (additionalData: unknown) => void): void {
    attempt(() => {
      const push = plugin()
      if (!push) return
      push.initialize(appId)
      attempt(() => push.Notifications.requestPermission(false))
      push.login(userId)
      push.Notifications.addEventListener('click', ({ notification }) => onTap(notification?.additionalData))
    })
  },
  /** Stops the user's notifications on this device. */
  signOut(): void {
    attempt(() => plugin()?.logout())
  },
}
