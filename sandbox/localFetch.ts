import type { World } from './world.ts'

/**
 * The browser's HTTP interface inside one process, for unit tests: `vi.stubGlobal('fetch', localFetch(world))`.
 * What the world does to its addresses it does to these requests, too.
 */
export function localFetch({ servicePeers, disturbances }: Pick<World, 'servicePeers' | 'disturbances'>): typeof fetch {
  return async (input, init) => {
    const request = new Request(input, init)
    const { pathname, searchParams } = new URL(request.url)
    const disturbance = await disturbances.meet(pathname)
    const [root, peer] = Object.entries(servicePeers).find(([root]) => pathname.startsWith(`${root}/`)) ?? []
    if (!root || !peer || disturbance?.do === 'cut') throw new TypeError('Failed to fetch')
    if (disturbance?.do === 'refuse') return json(peer.refuse(disturbance.text ?? 'Refused on request.'))
    if (disturbance) return json({ status: disturbance.status ?? 200, body: disturbance.body })
    const reply = peer.answer({
      method: request.method,
      path: pathname.slice(root.length),
      query: Object.fromEntries(searchParams),
      headers: Object.fromEntries(request.headers),
      body: await request.text(),
    })
    return reply ? json(reply) : new Response('', { status: 404 })
  }
}

function json({ status, body }: { status: number; body: unknown }): Response {
  return new Response(JSON.stringify(body ?? null), { status })
}
