const rename = (text: string) => text.replaceAll('"send_key"', '"other"')

/** Forwards a request to the mock server as one that does not know any `send_key`, and returns none. */
export async function withoutKeys(
  request: Request,
  service: { fetch: (request: Request) => Response | Promise<Response> },
): Promise<Response> {
  const { url, method, headers } = request
  const body = method === 'GET' ? undefined : rename(await request.clone().text())
  const reply = await service.fetch(new Request(url, { method, headers, body }))
  return new Response(rename(await reply.text()), reply)
}
