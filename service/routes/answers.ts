import type { Context } from 'hono'
import type { ApiErrorEnvelope } from '@/shell/records/apiError'
import type { Couple } from '../records/couple'
import type { ServiceApp, ServiceEnv } from '../app'

/** A GET route for one of the couple's own records ("/users/resources/users/4711/accounts"). */
export function ownRecord(app: ServiceApp, name: string, read: (couple: Couple) => object): void {
  app.get(`/users/resources/users/:user/${name}`, (context) =>
    context.json({ data: read(context.var.couple) }),
  )
}

/**
 * A GET route without a couple's id. Most return the same data to every couple ("/users/resources/countries"), those of
 * the RSVP form the data of the signed-in couple.
 */
export function catalogue(
  app: ServiceApp,
  name: string,
  read: (couple: Couple, origin: string) => object,
): void {
  app.get(`/users/resources/${name}`, (context) =>
    context.json({ data: read(context.var.couple, new URL(context.req.url).origin) }),
  )
}

/** The JSON or form fields of the request; empty for any other body. */
export async function fieldsOf(context: Context<ServiceEnv>): Promise<Record<string, unknown>> {
  const isJson = context.req.header('content-type')?.includes('json')
  const body: unknown = await (isJson ? context.req.json() : context.req.parseBody()).catch(() => ({}))
  const fields = typeof body === 'object' && body !== null ? (body as Record<string, unknown>) : {}
  const { unread } = context.var
  if (!unread) return fields
  return new Proxy(fields, {
    get(target, name) {
      unread.delete(String(name))
      return Reflect.get(target, name) as unknown
    },
  })
}

/** The trimmed text of a field, or null if it is empty. */
export const textOf = (value: unknown) => (typeof value === 'string' && value.trim()) || null

/**
 * The typed link of a web page, with or without "https://"; null for any other. Guests follow the links of a couple, and
 * a "javascript:" link would run in their session. Browsers ignore control characters in it.
 */
export function linkOf(value: unknown): string | null {
  const link = textOf(textOf(value)?.replace(/\p{Cc}/gu, ''))
  // In "example.com:8080", the colon belongs to a port, in "javascript:1" to a scheme.
  return link && /^(?!https?:|[a-z\d-]+\.[^:]*:\d)[a-z][a-z\d+.-]*:/i.test(link) ? null : link
}

/** "2027-06-12" */
export const isDay = (value: unknown): value is string =>
  typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value) && !Number.isNaN(Date.parse(value))

export const notFound = (context: Context) => context.json({ message: 'Not Found' }, 404)

export const forbidden = (context: Context) => context.json({ message: 'Forbidden' }, 403)

/** Responds with a validation error for each invalid field. */
export function refuse(context: Context<ServiceEnv>, validation_errors: Record<string, string[]>) {
  const errors = Object.values(validation_errors).flatMap((texts) => texts.map((message) => ({ message })))
  const title = errors[0]?.message ?? 'The given data was invalid.'
  const envelope: ApiErrorEnvelope = {
    message: title,
    error: { code: 3501, title, detail: title, errors, meta: { validation_errors } },
  }
  return context.json(envelope, 422)
}
