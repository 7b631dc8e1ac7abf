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
  /** Asks for permission, signs the user in and calls back with the data of every notification tapped. */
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
  /** From now on the device gets no notifications meant for the user. */
  signOut(): void {
    attempt(() => plugin()?.logout())
  },
}
