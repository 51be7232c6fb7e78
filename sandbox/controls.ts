import { chainControls } from './chain/controls.ts'
import type { DisturbanceRule } from './Disturbances.ts'
import { partnerControls } from './partner/controls.ts'
import type { Control, Controls } from './peers.ts'
import { serviceControls } from './services/controls.ts'
import type { World } from './world.ts'

/** Everything that tests and developers can do to a world. A peer with controls of its own gets a line here. */
function controlsOf(world: World) {
  return {
    world: {
      /** Closes all sockets. The next request gets a new world with the same seed. */
      reset: () => world.end(),
    },
    endpoint: {
      disturb: (rule: DisturbanceRule) => world.disturbances.add(rule),
      calm: ({ path }: { path?: string } = {}) => world.disturbances.lift(path),
    },
    clock: {
      /**
       * Puts the clock forward and runs what falls due. The services refuse secure requests if the page's clock differs by
       * more than ten minutes: put Playwright's `page.clock` forward too.
       */
      advance: ({ ms }: { ms: number }) => {
        world.chain.includePending()
        world.clock.advance(ms)
      },
    },
    sockets: {
      count: () => world.sockets.count(),
      /** Cuts the open sockets of one address or of all, as a lost network does. */
      cut: ({ address }: { address?: string } = {}) => world.sockets.cut(address),
    },
    chain: chainControls(world.chain),
    quotes: {
      /** Fixes the price of a bitcoin in USDT. Without `price` it moves again. */
      setPrice: ({ price }: { price?: number } = {}) => world.quotes.price.set(price),
    },
    services: serviceControls(world.services),
    partner: partnerControls(world.partner),
    desk: {
      /** What was paid out to addresses outside the chain, oldest first. */
      payouts: () => world.desk.payouts,
      /** Payments that no product or gateway accepted, each with the reason. */
      unassigned: () => world.desk.unassigned,
    },
  } satisfies Record<string, Controls>
}

type Table = ReturnType<typeof controlsOf>

/** "endpoint.disturb" and the like. */
export type ControlName = { [Peer in keyof Table]: `${Peer}.${keyof Table[Peer] & string}` }[keyof Table]

type ControlNamed<Name extends ControlName> = {
  [Peer in keyof Table]: {
    [Act in keyof Table[Peer]]: `${Peer}.${Act & string}` extends Name ? Table[Peer][Act] : never
  }[keyof Table[Peer]]
}[keyof Table]

export type ControlOptions<Name extends ControlName> = Parameters<ControlNamed<Name>>
export type Outcome<Name extends ControlName> = ReturnType<ControlNamed<Name>>

export function controlNames(world: World): string[] {
  return Object.entries(controlsOf(world)).flatMap(([peer, acts]) => Object.keys(acts).map(act => `${peer}.${act}`))
}

/** Runs a control by its name, for callers outside this process. */
export function runControl(world: World, name: string, options: unknown): unknown {
  const [peer = '', act = ''] = name.split('.')
  const table: Readonly<Record<string, Controls>> = controlsOf(world)
  const control: Control['run'] | undefined = table[peer]?.[act]
  if (!control) throw new Error(`There is no control "${name}". There are: ${controlNames(world).join(', ')}.`)
  return control(options)
}
