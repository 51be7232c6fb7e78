import { contentOf, httpReply } from './http.ts'
import type { Reply } from './peers.ts'
import type { World } from './world.ts'

/** A `fetch` for unit tests that asks the world's peers: `vi.stubGlobal('fetch', localFetch(world))`. */
export function localFetch({ servicePeers, disturbances }: Pick<World, 'servicePeers' | 'disturbances'>): typeof fetch {
  return async (input, init) => {
    const request = new Request(input, init)
    const { host, pathname, searchParams } = new URL(request.url)
    const disturbance = await disturbances.meet(pathname)
    const [root, peer] = Object.entries(servicePeers).find(([root]) => pathname.startsWith(`${root}/`)) ?? []
    if (!root || !peer || disturbance?.do === 'cut') throw new TypeError('Failed to fetch')
    if (disturbance?.do === 'refuse') return respond(peer.refuse(disturbance.text ?? 'Refused on request.'))
    if (disturbance) return respond({ status: disturbance.status ?? 200, body: disturbance.body })
    const reply = peer.answer({
      method: request.method,
      path: pathname.slice(root.length),
      query: Object.fromEntries(searchParams),
      headers: { 'accept-language': 'en', ...Object.fromEntries(request.headers), host },
      ...(await contentOf(request)),
    })
    return reply ? respond(reply) : new Response('', { status: 404 })
  }
}

function respond(reply: Reply): Response {
  const { status, headers, body } = httpReply(reply)
  return new Response(body, { status, headers })
}
