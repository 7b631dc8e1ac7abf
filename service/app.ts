import type { Hono } from 'hono'
import type { Couple } from './records/couple'

export interface ServiceEnv {
  Bindings: { readPage?: (name: string) => Promise<string>; readBridge?: () => Promise<string> }
  Variables: {
    couple: Couple
    /** The request comes from the couple's website as guests see it. */
    isGuest?: boolean
    /** The key under which this request is carried out only once. */
    sendKey?: string
  }
}

export type ServiceApp = Hono<ServiceEnv>
