import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import {
  createRunnableDevEnvironment,
  resolveConfig,
  type Connect,
  type CorsOptions,
  type Plugin,
  type PreviewServer,
} from 'vite'
import { readBridge } from './phoneBridge/build.ts'
import { SHELL_ORIGIN } from './phoneShells.ts'

const cors: CorsOptions = {
  origin: SHELL_ORIGIN,
  allowedHeaders: ['Authorization', 'Content-Type', 'X-Requested-With'],
  credentials: true,
}

type ServiceModule = typeof import('./service')
type ReadPage = (name: string) => Promise<string>

const SERVICE = join(import.meta.dirname, 'service.ts')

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

function serveRequests(readPage: ReadPage, load: () => Promise<ServiceModule>): Connect.NextHandleFunction {
  let loaded: ServiceModule | undefined
  let service: ReturnType<ServiceModule['createService']>

  async function handle(request: IncomingMessage, target: ServerResponse, next: () => void) {
    const module = await load()
    if (module !== loaded) service = module.createService()
    loaded = module
    const response = await service.fetch(toRequest(request), { readPage, readBridge })
    if (response.headers.has(module.CUT_OFF)) request.socket.destroy()
    else if (response.headers.has(module.UNHANDLED)) next()
    else await send(response, target)
  }
  return (request, target, next) => void handle(request, target, next).catch(next)
}

/** The module runner stays open as long as the server, because some routes import their code at first use. */
async function importService({ httpServer }: PreviewServer): Promise<ServiceModule> {
  const environments = {
    service: { consumer: 'server', dev: { moduleRunnerTransform: true }, resolve: { external: true } },
  } as const
  const config = await resolveConfig({ configFile: false, envDir: false, environments }, 'serve')
  const environment = createRunnableDevEnvironment('service', config, {
    hot: false,
    runnerOptions: { hmr: false },
  })
  await environment.init()
  httpServer.once('close', () => void environment.close())
  return environment.runner.import<ServiceModule>(SERVICE)
}

/** As on the web site, see docs/deploying.md: the names of these files change with their content. */
const keepBundles: Connect.NextHandleFunction = (request, response, next) => {
  if (request.url?.startsWith('/bundle/')) {
    response.setHeader('Cache-Control', 'public, max-age=31536000, immutable')
  }
  next()
}

/** Runs the mock server at the same URL as the pages. */
export function localService(): Plugin {
  return {
    name: 'wishvale-local-service',
    config: () => ({ server: { cors }, preview: { cors } }),
    configureServer(server) {
      // Vite watches files outside its root one by one, and loses those that Git replaces.
      server.watcher.add(import.meta.dirname)
      const read: ReadPage = async (name) => {
        const html = await readFile(join(server.config.root, `${name}.html`), 'utf8')
        return server.transformIndexHtml(`/${name}.html`, html)
      }
      server.middlewares.use(
        serveRequests(read, () => server.ssrLoadModule(SERVICE) as Promise<ServiceModule>),
      )
    },
    configurePreviewServer(server) {
      const read: ReadPage = (name) => readFile(join(server.config.build.outDir, `${name}.html`), 'utf8')
      const service = importService(server)
      server.middlewares.use(serveRequests(read, () => service))
      server.middlewares.use(keepBundles)
    },
  }
}
