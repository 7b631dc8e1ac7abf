import { onNetworkChange } from '@/platform/network'
import { pageSession } from '../session/session'
import { mountNotices } from './mountNotices'
import { notices, type OfflineNotice } from './notices'

const english = {
  sign: ':(',
  heading: 'Sorry... no network connection',
  paragraph: 'Please check your network settings',
}
const spanish = {
  sign: ':(',
  heading: 'Disculpe... no hay conexión',
  paragraph: 'Por favor, revise su conexión de red',
}
const classic = {
  tagline: 'We make honeymoons happen.',
  heading: 'Sorry...no network connection',
  paragraph: 'Please check your network settings',
}

function noticeFor(generation: 'newer' | 'classic'): OfflineNotice {
  if (generation === 'classic') return classic
  return pageSession.lang === 'es_US' ? spanish : english
}

/** Covers the page while the device is offline. */
export function followNetwork(generation: 'newer' | 'classic'): () => void {
  return onNetworkChange({
    offline: () => {
      console.log('goin offline')
      mountNotices()
      notices.offline = noticeFor(generation)
    },
    online: () => {
      console.log('goin online')
      notices.offline = undefined
    },
  })
}
