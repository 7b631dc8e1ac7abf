import type { Hono } from 'hono'
import type { Couple } from './records/couple'
import type { Session, Sessions } from './session'

export interface ServiceEnv {
  Bindings: { readPage?: (name: string) => Promise<string>; readBridge?: () => Promise<string> }
  Variables: {
    couple: Couple
    session?: Session
    sessions: Sessions
    /** The request comes from a guest on the couple's website. */
    isGuest?: boolean
    /** The idempotency key of the request. */
    sendKey?: string
    /** The fields that the route still has to read, see `storesEachField`. */
    unread?: Set<string>
  }
}

export type ServiceApp = Hono<ServiceEnv>
