import type { AxiosInstance } from 'axios'
import { isRecord } from '@/shell/guards/shape'
import { beforeSending, createHttpClient } from '@/shell/http'
import { leaveWhenSessionEnds } from '@/shell/session/endedSession'
import { bearerHeader, csrfHeader } from '@/shell/session/requestHeaders'
import { App } from '../app'
import { wrapAjax } from './wrapAjax'

function sendToServer(client: AxiosInstance, resolveUrl: (url: string) => string): void {
  beforeSending(client, (config) => {
    config.url = resolveUrl(config.url ?? '')
    if (App.isApp) config.headers.set(bearerHeader())
    else if (config.method === 'post') config.headers.set(csrfHeader())
  })
  leaveWhenSessionEnds(client)
}

function addField(form: URLSearchParams, name: string, value: unknown): void {
  if (typeof value === 'object' && value !== null) {
    for (const [key, part] of Object.entries(value)) {
      const isListEntry = Array.isArray(value) && (typeof part !== 'object' || part === null)
      addField(form, `${name}[${isListEntry ? '' : key}]`, part)
    }
  } else {
    form.append(name, String(value ?? ''))
  }
}

/** Encodes an object as form fields: nested keys in brackets, a missing value as an empty field. */
export function formFields(data: Record<string, unknown>): URLSearchParams {
  const form = new URLSearchParams()
  for (const [name, value] of Object.entries(data)) addField(form, name, value)
  return form
}

/** For the "/SendInfo/…" routes: sends a plain object as form fields, and a `FormData` as it is. */
export const formClient = createHttpClient()
beforeSending(formClient, (config) => {
  if (isRecord(config.data) && Object.getPrototypeOf(config.data) === Object.prototype) {
    config.data = formFields(config.data)
  }
})
sendToServer(formClient, wrapAjax)

/** For the "/users/…" routes, with or without the leading "/": JSON requests and responses. */
export const classicApiClient = createHttpClient()
sendToServer(classicApiClient, (url) => (App.isApp ? wrapAjax(url) : new URL(url, location.origin).href))
