import axios, { AxiosError, type AxiosAdapter } from 'axios'
import { withTimeout } from '@/shell/guards/withTimeout'

/**
 * Sends a small request that completes even if the page is closed meanwhile. The build leaves out the adapter of axios
 * for `fetch`, which would make each page 3 KB larger.
 */
export const keptAlive: AxiosAdapter = async (config) => {
  const { method = 'get', headers, timeout = 0, env } = config
  const request: RequestInit = {
    method: method.toUpperCase(),
    headers: headers.toJSON(true) as Record<string, string>,
    body: config.data as string | undefined,
    credentials: 'include',
    keepalive: true,
  }
  const sent = (env?.fetch ?? fetch)(axios.getUri(config), request)
  const reply = await withTimeout(sent, timeout).catch(console.error)
  if (!reply) throw new AxiosError('No response', AxiosError.ERR_NETWORK, config)
  const { ok, status, statusText } = reply
  const response = { data: await reply.text(), status, statusText, headers: {}, config }
  if (!ok) throw new AxiosError(`Status ${status}`, undefined, config, undefined, response)
  return response
}
