import type { ChainObject } from '@chainlib/chain/objects'
import type { Controls } from '../peers.ts'
import { actAs, passwordsOf } from './actAs.ts'
import type { CallRule } from './Calls.ts'
import type { Chain } from './Chain.ts'
import { type OrderWish, placeOrder } from './market/placeOrder.ts'
import { wifOfSeed } from './signatures.ts'

/** What tests and developers can do to a chain and its node. */
export function chainControls(chain: Chain) {
  return {
    makeBlock: ({ count = 1 }: { count?: number } = {}) => {
      for (let made = 0; made < count; made += 1) chain.makeBlock()
    },
    /** No block comes by itself until `held` is false again. */
    holdBlocks: ({ held = true }: { held?: boolean } = {}) => chain.holdBlocks(held),
    /** Senders don't hear of their transactions' blocks until `held` is false again. */
    holdNotices: ({ held = true }: { held?: boolean } = {}) => chain.holdNotices(held),
    /** The head block is this much older than it should be. */
    lagBehind: ({ ms }: { ms: number }) => chain.lagBehind(ms),
    /** Lets a method be slow, refuse, hang, cut the line or answer something else. */
    disturb: (rule: CallRule) => chain.calls.disturb(rule),
    calm: (rule: { method?: string; address?: string; argument?: string } = {}) => chain.calls.calm(rule),
    /** The calls that the node has received, oldest first. */
    calls: ({ method }: { method?: string } = {}) => chain.calls.recorded(method),
    /** One of the accounts of the start pays, trades or whatever else its fields say. */
    act: ({ as, operation, fields }: { as: string; operation: string; fields: Readonly<Record<string, unknown>> }) =>
      actAs(chain, as, operation, fields),
    /** The same for an order: `{ as: 'marble-21', sells: [20, 'ZORB.USDT'], wants: [93, 'ZORB.ZTK'] }`. */
    trade: (wish: OrderWish) => placeOrder(chain, wish),
    /** Lets people trade all day, as they do in the world that everybody shares. */
    letCrowdTrade: ({ wanted = true }: { wanted?: boolean } = {}) => chain.crowd.trade(wanted),
    /** A private key of an account of the start, to be imported. */
    privateKey: ({ account, role = 'active' }: { account: string; role?: 'owner' | 'active' }) =>
      wifOfSeed(account + role + passwordsOf(account)[0]),
    /** Puts any object into the chain, or takes it out. Whoever follows it is told. */
    putObject: (object: ChainObject) => chain.change(objects => objects.putAny(object)),
    removeObject: ({ id }: { id: string }) => chain.change(objects => objects.remove(id)),
    /** Lets the node speak for another chain, or for its own again. */
    reportId: ({ id }: { id?: string } = {}) => chain.reportId(id),
  } satisfies Controls
}
