import type { ChainObject } from '@chainlib/chain/objects'
import type { Controls } from '../peers.ts'
import { actAs, passwordsOf } from './actAs.ts'
import type { CallRule } from './Calls.ts'
import type { Chain } from './Chain.ts'
import { anyOf, createAccount } from './createAccount.ts'
import { type NewOrder, placeOrder } from './market/placeOrder.ts'
import { wifOfSeed } from './signatures.ts'

/** Controls of the chain and its node. */
export function chainControls(chain: Chain) {
  return {
    makeBlock: ({ count = 1 }: { count?: number } = {}) => {
      for (let index = 0; index < count; index += 1) chain.makeBlock()
    },
    /** While held, only `makeBlock` makes blocks. */
    holdBlocks: ({ held = true }: { held?: boolean } = {}) => chain.holdBlocks(held),
    /** While held, senders are not notified of inclusions. */
    holdNotices: ({ held = true }: { held?: boolean } = {}) => chain.holdNotices(held),
    /** While held, the node at one address, such as "/ws/1", learns of no new block. It still answers, and passes transactions on. */
    holdNode: ({ address, held = true }: { address: string; held?: boolean }) => chain.holdNode(address, held),
    /** Makes the head block's time lag by `ms`. */
    lagBehind: ({ ms }: { ms: number }) => chain.lagBehind(ms),
    /** Makes the node at one address, such as "/ws/1", name block times that are `ms` ahead. */
    misdate: ({ address, ms }: { address: string; ms: number }) => chain.misdate(address, ms),
    /** Delays, refuses, holds or replaces calls of a method, or closes the connection. */
    disturb: (rule: CallRule) => chain.calls.disturb(rule),
    calm: (rule: { method?: string; address?: string; argument?: string } = {}) => chain.calls.calm(rule),
    /** Received calls, oldest first. */
    calls: ({ method }: { method?: string } = {}) => chain.calls.recorded(method),
    /** Broadcasts an operation of a seed account. */
    act: ({ as, operation, fields }: { as: string; operation: string; fields: Readonly<Record<string, unknown>> }) =>
      actAs(chain, as, operation, fields),
    /** Creates an account in which each of the keys can do everything alone. */
    createAccount: ({ name, keys }: { name: string; keys: readonly [string, ...string[]] }) => {
      const rights = anyOf(...keys)
      createAccount(chain, { name, owner: rights, active: rights, memo_key: keys[0] })
    },
    /** Places an order: `{ as: 'marble-21', sells: [20, 'ZORB.USDT'], wants: [93, 'ZORB.ZTK'] }`. */
    trade: (order: NewOrder) => placeOrder(chain, order),
    /** Places random orders all the time, as in the shared world. */
    simulateTrading: ({ active = true }: { active?: boolean } = {}) => chain.simulatedTraders.setActive(active),
    /** A private key of a seed account, in the format for imports. */
    privateKey: ({ account, role = 'active' }: { account: string; role?: 'owner' | 'active' }) =>
      wifOfSeed(account + role + passwordsOf(account)[0]),
    /** Adds or replaces any object, and notifies its subscribers. */
    putObject: (object: ChainObject) => chain.change(objects => objects.putAny(object)),
    removeObject: ({ id }: { id: string }) => chain.change(objects => objects.remove(id)),
    /** Makes the node report another chain id, or its own again. */
    reportId: ({ id }: { id?: string } = {}) => chain.reportId(id),
  } satisfies Controls
}
