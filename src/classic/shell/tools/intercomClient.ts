import { supportChat } from '@/platform/services/supportChat'
import { isSet } from '@/shell/guards/shape'
import type { Destination } from '@/shell/records/classicSetup'
import { App } from '../app'

/** The maximum number of updates that the chat service accepts per session. */
const UPDATES_AT_MOST = 10

const PLACE_FIELDS = ['city', 'state', 'country', 'latitude', 'longitude', 'destination'] as const

let updates = 0

/** Sends the couple's data and current screen to the support chat, if the page has one. */
export const intercomClient = {
  boot(): void {
    if (!supportChat.isPresent) return
    updates = 0
    const { appId: app_id, clientHash: user_hash } = App.intercom
    supportChat.send('boot', { app_id, email: App.userData.username, user_id: App.bridgeId, user_hash })
  },
  update(attributes?: Record<string, unknown>): void {
    if (!supportChat.isPresent) return
    if (updates === UPDATES_AT_MOST) {
      supportChat.send('shutdown')
      intercomClient.boot()
    }
    updates++
    supportChat.send('update', attributes)
  },
  updateCurrency(): void {
    intercomClient.update({ currency: App.userData.currency.code })
  },
  updateDestination(place?: Destination): void {
    if (!place) return
    const known = PLACE_FIELDS.filter((field) => place[field])
    intercomClient.update(Object.fromEntries(known.map((field) => [`honeymoon_${field}`, place[field]])))
  },
  updateGCItems(): void {
    const { list } = App.userData.regitems
    intercomClient.update({ gcitem_count: list.filter(({ brandid }) => isSet(brandid)).length })
  },
}
