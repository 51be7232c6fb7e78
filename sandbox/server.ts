import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Duplex } from 'node:stream'
import { buffer, text } from 'node:stream/consumers'
import type { HttpServer } from 'vite'
import { WebSocketServer } from 'ws'
import { controlPage } from './controlPage.ts'
import { runControl } from './controls.ts'
import { contentOf, httpReply } from './http.ts'
import type { Reply, ServicePeer, SocketPeer } from './peers.ts'
import { sharedWorld, World } from './world.ts'

/** Serves the worlds over HTTP and websockets. The cookie "world" selects one; without it, requests share the world "home". */
export class SandboxServer {
  readonly #makeWorld: (seed: string) => World
  readonly #worlds = new Map<string, World>()
  readonly #upgrades = new WebSocketServer({ noServer: true })

  constructor(makeWorld = (seed: string) => new World(seed)) {
    this.#makeWorld = makeWorld
  }

  /** Handles the server's websockets and its end. Pass its requests to `handle`. */
  attach(server: HttpServer): void {
    server.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      // The development server's own sockets.
      if (/^vite-/.test(request.headers['sec-websocket-protocol'] ?? '')) return
      void this.#connect(request, socket, head)
    })
    server.once('close', () => this.end())
  }

  readonly handle = (request: IncomingMessage, response: ServerResponse, next: () => void): void => {
    const url = urlOf(request)
    const world = this.#worldOf(request)
    const found = peerAt(world.servicePeers, url.pathname)
    if (`${url.pathname}/`.startsWith('/sandbox/')) send(response, control(world, url, request))
    else arrive(found ? () => send(response, serve(world, found, url, request)) : next)
  }

  end(): void {
    for (const world of this.#worlds.values()) world.end()
    this.#worlds.clear()
  }

  #worldOf(request: IncomingMessage): World {
    const seed = /(?:^|;\s*)world=([^;]+)/.exec(request.headers.cookie ?? '')?.[1] ?? sharedWorld
    let world = this.#worlds.get(seed)
    if (!world || world.ended) {
      for (const [name, other] of this.#worlds) if (other.ended) this.#worlds.delete(name)
      world = this.#makeWorld(seed)
      this.#worlds.set(seed, world)
    }
    return world
  }

  async #connect(request: IncomingMessage, socket: Duplex, head: Buffer): Promise<void> {
    const { pathname: address, searchParams } = urlOf(request)
    const world = this.#worldOf(request)
    const peer = peerAt(world.socketPeers, address)?.peer
    if (!peer) {
      socket.destroy()
      return
    }
    // The page may close the socket while it waits. Node reports that only for a socket that is being read.
    socket.on('error', () => socket.destroy())
    socket.once('end', () => socket.destroy())
    socket.resume()

    const answered = world.sockets.attempt(address)
    socket.once('close', answered)
    const disturbance = await world.disturbances.meet(address)
    answered()
    if (socket.destroyed) return
    if (world.ended || disturbance?.do === 'cut') socket.destroy()
    else if (disturbance) socket.end('HTTP/1.1 503 Service Unavailable\r\nconnection: close\r\n\r\n')
    else {
      this.#upgrades.handleUpgrade(request, socket, head, line => {
        const entry = { address, cut: () => line.terminate() }
        world.sockets.opened(entry)
        const connection = peer.connect(
          { send: message => line.send(message), close: code => line.close(code) },
          address,
          Object.fromEntries(searchParams),
        )
        line.on('message', message => arrive(() => connection.receive(String(message))))
        line.on('error', () => line.terminate())
        line.on('close', () => {
          world.sockets.closed(entry)
          connection.closed()
        })
      })
    }
  }
}

/** Handles what the app has sent, SLOW_MS later if that is set: browser tests that do not wait for a state fail then. */
function arrive(handle: () => void): void {
  const ms = Number(process.env['SLOW_MS'] ?? 0)
  if (ms) setTimeout(handle, ms)
  else handle()
}

function urlOf(request: IncomingMessage): URL {
  // An address that begins with "//" would name another host.
  return new URL((request.url ?? '/').replace(/^\/+/, '/'), 'http://sandbox')
}

function peerAt<Peer extends ServicePeer | SocketPeer>(peers: Readonly<Record<string, Peer>>, path: string) {
  for (const [root, peer] of Object.entries(peers)) {
    if (path.startsWith(`${root}/`)) return { peer, path: path.slice(root.length) }
  }
  return undefined
}

async function serve(
  world: World,
  { peer, path }: { peer: ServicePeer; path: string },
  url: URL,
  request: IncomingMessage,
): Promise<Reply | undefined> {
  const type = request.headers['content-type']
  const content = await contentOf(
    new Response(await buffer(request), type ? { headers: { 'content-type': type } } : {}),
  )
  const disturbance = await world.disturbances.meet(url.pathname)
  if (disturbance?.do === 'cut') return undefined
  if (disturbance?.do === 'refuse') return peer.refuse(disturbance.text ?? 'Refused on request.')
  if (disturbance) return { status: disturbance.status ?? 200, body: disturbance.body }
  const headers = Object.fromEntries(Object.entries(request.headers).map(([name, value]) => [name, String(value)]))
  const query = Object.fromEntries(url.searchParams)
  const reply = peer.answer({ method: request.method ?? 'GET', path, query, headers, ...content })
  return reply ?? { status: 404, body: `The sandbox has no ${request.method} ${url.pathname}.` }
}

/** Runs a control. Its options come as JSON from tests, and as a query from an address bar. */
async function control(world: World, url: URL, request: IncomingMessage): Promise<Reply | string> {
  const name = url.pathname.slice('/sandbox/'.length)
  const options = request.method === 'POST' ? JSON.parse(await text(request)) : optionsOf(url.searchParams)
  // An address bar would show the outcome of most controls as "null".
  const nothing = request.method === 'POST' ? undefined : 'done'
  if (name) return { status: 200, body: runControl(world, name, options) ?? nothing }
  if (url.searchParams.has('path')) runControl(world, 'endpoint.disturb', options)
  return controlPage(world)
}

function optionsOf(query: URLSearchParams): Record<string, unknown> {
  return Object.fromEntries(
    [...query].filter(([, value]) => value !== '').map(([name, value]) => [name, readValue(value)]),
  )
}

/** Parses JSON such as `3000`, `true` and `{"code":"1"}`. Anything else stays a text. */
function readValue(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

function send(response: ServerResponse, answer: Promise<Reply | string | undefined>): void {
  answer
    .catch((error): Reply => ({ status: 400, body: String(error) }))
    .then(reply => {
      // No reply: the connection is cut.
      if (reply === undefined) response.destroy()
      else if (typeof reply === 'string') response.setHeader('content-type', 'text/html; charset=utf-8').end(reply)
      else {
        const { status, headers, body } = httpReply(reply)
        response.writeHead(status, headers).end(body)
      }
    })
}
