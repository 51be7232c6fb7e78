import { Chain } from './chain/Chain.ts'
import { Disturbances } from './Disturbances.ts'
import { Desk } from './desk/Desk.ts'
import { Faucet } from './faucet/Faucet.ts'
import { Partner } from './partner/Partner.ts'
import type { ServicePeer, SocketPeer, Surroundings } from './peers.ts'
import { Quotes } from './quotes/Quotes.ts'
import { randomFrom } from './randomFrom.ts'
import { Sockets } from './Sockets.ts'
import { Services } from './services/Services.ts'
import { WebSite } from './site/WebSite.ts'
import { WorldClock } from './WorldClock.ts'

/** The world of developers, where simulated traders are active. Each test has a world of its own without them. */
export const sharedWorld = 'home'

/** All peers of the app, for one browser context. */
export class World implements Surroundings {
  readonly clock = new WorldClock()
  readonly disturbances = new Disturbances(this.clock)
  readonly sockets = new Sockets()
  readonly seed: string
  readonly random: () => number

  readonly chain: Chain
  readonly quotes: Quotes
  readonly services: Services
  readonly partner: Partner
  readonly faucet: Faucet
  readonly desk: Desk

  /** By the root of their paths. */
  readonly servicePeers: Readonly<Record<string, ServicePeer>>
  readonly socketPeers: Readonly<Record<string, SocketPeer>>

  #ended = false

  constructor(seed: string) {
    this.seed = seed
    this.random = randomFrom(seed)
    this.chain = new Chain(this)
    if (seed === sharedWorld) this.chain.simulatedTraders.setActive(true)
    this.quotes = new Quotes(this)
    this.services = new Services(this)
    this.partner = new Partner(this)
    this.faucet = new Faucet(this)
    this.desk = new Desk(this)
    this.servicePeers = {
      '/gateway': this.services,
      '/partner': this.partner,
      '/faucet': this.faucet,
      '/quotes': this.quotes,
      '/static': new WebSite(),
    }
    this.socketPeers = { '/ws': this.chain, '/quotes': this.quotes }
  }

  get ended(): boolean {
    return this.#ended
  }

  /** Closes all sockets and stops the clock. */
  end(): void {
    this.#ended = true
    this.sockets.cut()
    this.disturbances.lift()
    this.clock.stop()
  }
}
