import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import type { Connect, Plugin } from 'vite'
import { createService, UNHANDLED } from './service'

type ReadPage = (name: string) => Promise<string>

function toRequest(request: IncomingMessage): Request {
  const headers = new Headers()
  for (const [name, value] of Object.entries(request.headers)) {
    for (const one of [value].flat()) if (one !== undefined) headers.append(name, one)
  }
  const hasBody = request.method !== 'GET' && request.method !== 'HEAD'
  return new Request(`http://${request.headers.host ?? 'localhost'}${request.url}`, {
    method: request.method,
    headers,
    ...(hasBody ? { body: Readable.toWeb(request) as ReadableStream, duplex: 'half' } : {}),
  } as RequestInit)
}

async function send(response: Response, target: ServerResponse): Promise<void> {
  target.statusCode = response.status
  response.headers.forEach((value, name) => {
    if (name !== 'set-cookie') target.setHeader(name, value)
  })
  const cookies = response.headers.getSetCookie()
  if (cookies.length) target.setHeader('set-cookie', cookies)
  target.end(Buffer.from(await response.arrayBuffer()))
}

function answerWith(readPage: ReadPage): Connect.NextHandleFunction {
  const service = createService()
  return (request, target, next) => {
    service
      .fetch(toRequest(request), { readPage })
      .then((response) => (response.headers.has(UNHANDLED) ? next() : send(response, target)))
      .catch(next)
  }
}

/** Answers the service's HTTP interface on the address that serves the pages. */
export function localService(): Plugin {
  return {
    name: 'wishvale-local-service',
    configureServer(server) {
      const read: ReadPage = async (name) => {
        const html = await readFile(join(server.config.root, `${name}.html`), 'utf8')
        return server.transformIndexHtml(`/${name}.html`, html)
      }
      server.middlewares.use(answerWith(read))
    },
    configurePreviewServer(server) {
      const read: ReadPage = (name) => readFile(join(server.config.build.outDir, `${name}.html`), 'utf8')
      server.middlewares.use(answerWith(read))
    },
  }
}
