import { QueryObserver } from '@tanstack/react-query'
import { memoryStorage } from '@testing/memoryStorage'
import { openNewPage } from '@testing/pages'
import { holdTime, joinWorld, leaveWorld, passTime } from '@testing/testWorld'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { chainId } from '../../../../sandbox/chain/seed'
import type { World } from '../../../../sandbox/world'

const broadcasting = 'broadcast_transaction_with_callback'
const result = '5 BTS sent to marble-21'
const denial = `未完成：“${result}”。没有资金转出，也没有任何更改。`

let world: World
const records = new Map<string, string>()
const stored = () => records.get('_vantrix_wallet__sentTransactions')

beforeEach(async () => {
  vi.stubGlobal('localStorage', memoryStorage(records))
  world = await joinWorld('sent')
  records.set('_vantrix_wallet__currentAccount', '"harbor-7"')
})
afterEach(async () => {
  vi.useRealTimers()
  await leaveWorld(world)
  records.clear()
})

async function openPage() {
  const reportChange = openNewPage()
  const { SentStore } = await import('./SentStore')
  const { AccountActions } = await import('@domain/user/AccountActions')
  const { NotificationStore } = await import('@ui/messages/NotificationStore')
  const { TransactionBuilder } = await import('@chainlib/chain/transaction/TransactionBuilder')
  const { PrivateKey } = await import('@chainlib/ecc')
  const { Apis } = await import('@chainlib-ws')
  const { ChainStore } = await import('@chainlib/chain/cache/ChainStore')
  const { requireNode } = await import('@chainlib/chain/ChainNode')
  const { connect } = await import('@testing/testWorld')
  await connect()
  const node = requireNode().db_api()
  const exec = node.exec.bind(node)
  ChainStore.getObject('2.1.0')
  const told: string[] = []
  const closed = vi.fn()
  NotificationStore.listen(({ notification }) => {
    told.push(String(notification?.message))
    void notification?.until?.then(closed)
  })
  SentStore.resume()
  return {
    told,
    closed,
    isBusy: () => SentStore.isBusy(),
    search: () => SentStore.searchOf('harbor-7'),
    logInAs: AccountActions.setCurrentAccount,
    logOut: AccountActions.forgetUser,
    /** Another page has changed the records. */
    hear: (name = 'sentTransactions') => reportChange(name),
    hearLogOut: () => reportChange(),
    close: () => Apis.close(),
    reconnect: connect,
    resume: SentStore.resume,
    /** The page reads no blocks until the returned function is called. */
    sleep(): () => void {
      let wake = () => {}
      const asleep = new Promise<void>(resolve => (wake = resolve))
      vi.spyOn(node, 'exec').mockImplementation(async (method, ...rest) => {
        if (method === 'get_block') await asleep
        return exec(method, ...rest)
      })
      return wake
    },
    async pay(text = result) {
      const transaction = new TransactionBuilder()
      const amount = { amount: 500_000, asset_id: '1.3.0' }
      transaction.add_type_operation('transfer', { from: '1.2.1124470', to: '1.2.1124512', amount })
      await transaction.set_required_fees()
      await transaction.finalize()
      transaction.add_signer(PrivateKey.fromSeed('harbor-7activequiet-lantern-19'))
      return { outcome: SentStore.send(transaction, text) }
    },
  }
}

test.each([
  ['included', 'cut', 4, result],
  ['not included in time', 'answer', 35, denial],
] as const)('the next start finds out that a payment was %s', async (_, fault, seconds, message) => {
  const first = await openPage()
  world.chain.calls.disturb({ method: broadcasting, ...(fault === 'cut' ? { do: fault } : { do: fault, body: null }) })
  await first.pay()
  await vi.waitFor(() => expect(world.chain.calls.recorded(broadcasting)).toHaveLength(1))
  await first.close()
  world.chain.makeBlock()

  const next = await openPage()
  expect(next.isBusy()).toBe(true)
  holdTime(world)
  await passTime(world, seconds)
  expect(next.told).toEqual([message])
  expect(next.isBusy()).toBe(false)
  expect(stored()).toBeUndefined()
})

test('a payment is also found in a block that a fork has put in the place of another one', async () => {
  const page = await openPage()
  holdTime(world)
  world.chain.holdNotices(true)
  const other = { timestamp: new Date().toISOString().slice(0, 19), transactions: [] }
  world.chain.calls.disturb({ method: 'get_block', do: 'answer', body: other, times: 1 })
  const { outcome } = await page.pay()
  await passTime(world, 15)
  expect(page.told).toEqual([])
  await passTime(world, 20)
  expect(await outcome).toBe('included')
})

test('a payment is not denied while a fork can still bring the last three blocks that may include it', async () => {
  const page = await openPage()
  holdTime(world)
  world.chain.holdNotices(true)
  world.chain.holdBlocks(true)
  const { outcome } = await page.pay()
  await passTime(world, 14)
  // This block includes it, but the node reads another branch for 9 s.
  world.chain.makeBlock()
  world.chain.holdBlocks(false)
  const blockAt = world.chain.blockAt.bind(world.chain)
  const otherBranch = vi.spyOn(world.chain, 'blockAt').mockImplementation(number => {
    const block = blockAt(number)
    return block && { ...block, transactions: [] }
  })
  await passTime(world, 9)
  otherBranch.mockRestore()
  await passTime(world, 10)
  expect(await outcome).toBe('included')
  expect(page.told).toEqual([result])
})

test.each([
  ['credit seconds after the block', 0, 3],
  ['take 20 s to read', 20_000, 0],
])('a balance that the services %s shows without a tap', async (_, readMs, creditSeconds) => {
  const page = await openPage()
  const { queryClient } = await import('@core/queryClient')
  let balance = 100
  const queryFn = async () => {
    const read = balance
    if (readMs) await new Promise(resolve => setTimeout(resolve, readMs))
    return read
  }
  const shown = new QueryObserver(queryClient, { queryKey: ['services', 'card'], queryFn, initialData: balance })
  shown.subscribe(() => {})
  holdTime(world)
  const { outcome } = await page.pay()
  if (!creditSeconds) balance = 105
  await passTime(world, 3)
  expect(await outcome).toBe('included')
  balance = 105
  await passTime(world, 22)
  expect(shown.getCurrentResult().data).toBe(105)
})

test.each([
  ['a day ago keeps the user from paying for 20 s, at one start only', 25 * 3600, 20, false],
  ['a minute ago does for two minutes, at each start', 60, 120, true],
])('a payment whose blocks the node does not have, and that expired %s', async (_, age, seconds, isKept) => {
  const expiration = Date.now() / 1000 - age
  const lost = { chain: chainId, account: 'harbor-7', signatures: ['1f'], referenceBlock: 10 ** 9, expiration }
  records.set('_vantrix_wallet__sentTransactions', JSON.stringify([lost]))
  holdTime(world)
  const page = await openPage()
  expect(page.isBusy()).toBe(true)
  await passTime(world, seconds - 1)
  expect(page.isBusy()).toBe(true)
  await passTime(world, 2)
  expect(page.isBusy()).toBe(false)
  expect(!!stored()).toBe(isKept)
})

test('a payment that stays valid for long, as earlier versions could send it, keeps the user from paying for two minutes', async () => {
  const first = await openPage()
  world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null, times: 1 })
  await first.pay()
  await vi.waitFor(() => expect(world.chain.calls.recorded(broadcasting)).toHaveLength(1))
  await first.close()
  const [sent] = JSON.parse(stored() ?? '')
  records.set('_vantrix_wallet__sentTransactions', JSON.stringify([{ ...sent, expiration: sent.expiration + 300 }]))
  holdTime(world)
  const page = await openPage()
  await passTime(world, 119)
  expect(page.isBusy()).toBe(true)
  await passTime(world, 15)
  expect(page.isBusy()).toBe(false)
  const { outcome } = await page.pay()
  await passTime(world, 4)
  expect(await outcome).toBe('included')
  // That the first one did not happen would deny the second.
  await passTime(world, 240)
  expect(page.told).toEqual([result])
  expect(stored()).toBeUndefined()
})

describe('a payment that did not happen, after which another was sent, is told of', () => {
  /** The first one is looked for until `get_block` answers again. */
  async function payTwice(faults: readonly ('refuse' | 'hang')[], again = result) {
    const [page, other] = [await openPage(), await openPage()]
    holdTime(world)
    world.chain.calls.disturb({ method: 'get_block', do: 'hang' })
    world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null })
    const first = await page.pay()
    other.hear()
    await passTime(world, 121)
    expect(await first.outcome).toBe('unconfirmed')
    world.chain.calls.calm({ method: broadcasting })
    for (const fault of faults) world.chain.calls.disturb({ method: broadcasting, do: fault })
    const second = await page.pay(again)
    other.hear()
    return { page, other, second }
  }

  test.each([
    ['not if that one was the same, and paid', result, [], 'included', [result], []],
    ['if that one was refused', result, ['refuse'], 'refused', [denial], [denial]],
    ['if that one was not the same', '7 BTS', [], 'included', ['7 BTS', denial], [denial]],
  ] as const)('%s, also by another page and the next start', async (_, again, faults, fate, told, toldNext) => {
    const { page, other, second } = await payTwice(faults, again)
    const end = second.outcome.catch(() => 'refused')
    await passTime(world, 4)
    expect(await end).toBe(fate)
    other.hear()
    const opening = openPage()
    await passTime(world, 1)
    const next = await opening
    world.chain.calls.calm({ method: 'get_block' })
    await passTime(world, 10)
    expect([page.told, other.told, next.told]).toEqual([told, toldNext, toldNext])
    expect(stored()).toBeUndefined()
  })

  test('only when the fate of that one is known', async () => {
    const { page, second } = await payTwice(['refuse', 'hang'])
    const end = second.outcome.catch(() => 'refused')
    world.chain.calls.calm({ method: 'get_block' })
    await passTime(world, 4)
    expect(page.told).toEqual([])
    world.chain.calls.calm({})
    expect(await end).toBe('refused')
    await vi.waitFor(() => expect(page.told).toEqual([denial]))
  })
})

test('a payment that was refused late, and then sent again, is not denied by a page that has slept since the first one', async () => {
  const [page, asleep] = [await openPage(), await openPage()]
  holdTime(world)
  world.chain.calls.disturb({ method: broadcasting, do: 'delay', ms: 7000, times: 1 })
  world.chain.calls.disturb({ method: broadcasting, do: 'refuse', times: 1 })
  const first = (await page.pay()).outcome.catch(() => 'refused')
  asleep.hear()
  await passTime(world, 8)
  expect(await first).toBe('refused')
  const second = await page.pay()
  await passTime(world, 4)
  expect(await second.outcome).toBe('included')
  expect(asleep.isBusy()).toBe(true)
  await passTime(world, 15)
  expect([page.told, asleep.told, asleep.isBusy()]).toEqual([[result], [], false])
})

test('a payment that was repeated in another page is not denied after a log-out there and a login in the page that has slept', async () => {
  const [asleep, page] = [await openPage(), await openPage()]
  holdTime(world)
  world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null, times: 1 })
  await asleep.pay()
  page.hear()
  await passTime(world, 7)
  const wake = asleep.sleep()
  await passTime(world, 25)
  expect(page.told).toEqual([denial])
  await page.pay()
  await passTime(world, 4)
  page.logOut()
  asleep.hear()
  asleep.hearLogOut()
  wake()
  await passTime(world, 5)
  asleep.logInAs('harbor-7')
  await passTime(world, 10)
  expect(asleep.told).toEqual([])
})

test('a payment whose record has gone after a day is not denied once it was repeated, also after a change of the account', async () => {
  holdTime(world)
  const referenceBlock = world.chain.objects.need('2.1', '2.1.0').head_block_number - 1
  const expiration = Date.now() / 1000 - 25 * 3600
  const old = { chain: chainId, account: 'harbor-7', signatures: ['1f'], referenceBlock, expiration, result }
  records.set('_vantrix_wallet__sentTransactions', JSON.stringify([old]))
  const page = await openPage()
  const wake = page.sleep()
  await passTime(world, 22)
  expect(stored()).toBeUndefined()
  await page.pay()
  await passTime(world, 4)
  page.logInAs('marble-21')
  page.logInAs('harbor-7')
  wake()
  await passTime(world, 15)
  expect(page.told).toEqual([result])
})

test('a payment is not denied while one like it is under way that another page has sent while this one had no node', async () => {
  const [page, other] = [await openPage(), await openPage()]
  holdTime(world)
  world.chain.calls.disturb({ method: 'get_block', do: 'hang' })
  world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null, times: 1 })
  await page.pay()
  other.hear()
  await passTime(world, 130)
  expect([page.search(), other.search()]).toEqual(['overdue', 'overdue'])
  await page.close()
  world.chain.holdNotices(true)
  await other.pay()
  page.hear()
  const wake = other.sleep()
  world.chain.calls.calm({ method: 'get_block' })
  await page.reconnect()
  await passTime(world, 4)
  expect(page.told).toEqual([])
  page.resume()
  wake()
  await passTime(world, 30)
  expect(page.told).toEqual([result])
})

test.each([2000, 9000])('a refusal after %i ms in a hidden page is told by the page that the user sees', async ms => {
  const view = Object.assign(new EventTarget(), { hidden: true })
  vi.stubGlobal('document', view)
  const [hidden, seen] = [await openPage(), await openPage()]
  holdTime(world)
  world.chain.calls.disturb({ method: broadcasting, do: 'delay', ms, times: 1 })
  world.chain.calls.disturb({ method: broadcasting, do: 'refuse', times: 1 })
  const refusal = (await hidden.pay()).outcome.catch(() => 'refused')
  seen.hear()
  await passTime(world, 10)
  expect(await refusal).toBe('refused')
  seen.hear()
  view.hidden = false
  await passTime(world, 20)
  expect(seen.told).toEqual([denial])
})

test('the next start does not deny a refused payment that the user has repeated in the same block', async () => {
  vi.stubGlobal('document', Object.assign(new EventTarget(), { hidden: true }))
  const page = await openPage()
  holdTime(world)
  world.chain.holdBlocks(true)
  world.chain.calls.disturb({ method: broadcasting, do: 'refuse', times: 1 })
  await expect((await page.pay()).outcome).rejects.toThrow()
  // In the same second it would be the same transaction.
  await passTime(world, 1)
  await page.pay()
  world.chain.holdBlocks(false)
  await passTime(world, 4)
  const next = await openPage()
  await passTime(world, 30)
  expect(next.told).toEqual([result])
})

test('a repetition that was refused late does not keep a page from telling that the first payment did not happen', async () => {
  const [page, other] = [await openPage(), await openPage()]
  holdTime(world)
  const wakes = [page.sleep(), other.sleep()]
  world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null, times: 1 })
  await page.pay()
  other.hear()
  await passTime(world, 125)
  world.chain.calls.disturb({ method: broadcasting, do: 'delay', ms: 7000, times: 1 })
  world.chain.calls.disturb({ method: broadcasting, do: 'refuse', times: 1 })
  const repetition = (await page.pay()).outcome.catch(() => 'refused')
  other.hear()
  await passTime(world, 8)
  expect(await repetition).toBe('refused')
  other.hear()
  wakes[1]?.()
  await passTime(world, 40)
  page.hear()
  wakes[0]?.()
  await passTime(world, 20)
  expect([...page.told, ...other.told]).toEqual([denial])
})

test('two equal payments that were made are both told of, the first one also by the next start', async () => {
  const [first, page] = [await openPage(), await openPage()]
  holdTime(world)
  world.chain.calls.disturb({ method: 'get_block', do: 'hang' })
  world.chain.calls.disturb({ method: broadcasting, do: 'cut', times: 1 })
  await first.pay()
  page.hear()
  await passTime(world, 130)
  const second = await page.pay()
  await passTime(world, 4)
  expect(await second.outcome).toBe('included')
  const opening = openPage()
  await passTime(world, 1)
  const next = await opening
  world.chain.calls.calm({})
  await passTime(world, 10)
  expect([page.told, next.told]).toEqual([[result, result], [result]])
  expect(stored()).toBeUndefined()
})

test('that a payment did not happen is said also with full storage, until another page pays', async () => {
  const page = await openPage()
  vi.spyOn(records, 'set').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null })
  holdTime(world)
  await page.pay()
  await passTime(world, 35)
  expect(page.told).toEqual([denial])
  expect(page.closed).not.toHaveBeenCalled()
  page.hear('latestPayment')
  await vi.waitFor(() => expect(page.closed).toHaveBeenCalled())
})

test('a payment whose result another page has told does not come back with a log-out and a new login', async () => {
  // No node of this chain answers.
  const sent = { chain: 'another', account: 'harbor-7', signatures: ['1f'], referenceBlock: 1, expiration: 1 }
  records.set('_vantrix_wallet__sentTransactions', JSON.stringify([sent]))
  const page = await openPage()
  records.delete('_vantrix_wallet__sentTransactions')
  page.hear()
  page.logOut()
  page.logInAs('harbor-7')
  expect(stored()).toBeUndefined()
})

test('while no block is made nothing can be paid beside a payment, and its result is told once the chain goes on', async () => {
  const page = await openPage()
  holdTime(world)
  world.chain.holdBlocks(true)
  const { outcome } = await page.pay()
  await passTime(world, 600)
  expect([page.isBusy(), page.search()]).toEqual([true, 'searching'])
  world.chain.holdBlocks(false)
  await passTime(world, 4)
  expect(await outcome).toBe('cancelled')
  expect(page.told).toEqual([denial])
  expect(page.isBusy()).toBe(false)
})

test('a phone that wakes up lets nothing be paid before the search has had its time', async () => {
  const page = await openPage()
  holdTime(world)
  world.chain.holdNotices(true)
  world.chain.calls.disturb({ method: 'get_block', do: 'hang' })
  const { outcome } = await page.pay()
  await passTime(world, 60)
  vi.setSystemTime(Date.now() + 3_600_000)
  await passTime(world, 61)
  expect(page.isBusy()).toBe(true)
  await passTime(world, 120)
  expect(page.isBusy()).toBe(false)
  expect(await outcome).toBe('unconfirmed')
})

test('all open pages wait for the result; they tell it if they had to look for it', async () => {
  const [one, other] = [await openPage(), await openPage()]
  const quick = await one.pay()
  other.hear()
  expect(other.isBusy()).toBe(true)
  expect(await quick.outcome).toBe('included')
  other.hear()
  expect(other.isBusy()).toBe(false)

  world.chain.holdNotices(true)
  holdTime(world)
  const slow = await one.pay()
  other.hear()
  await passTime(world, 5)
  expect([one.isBusy(), other.isBusy()]).toEqual([true, true])
  await passTime(world, 2)
  expect(await slow.outcome).toBe('included')
  expect([one.told, other.told]).toEqual([[result, result], [result]])
  // The next start tells it again, unless the user has had time to read it.
  expect(stored()).toContain(result)
  await passTime(world, 2)
  expect(stored()).toBeUndefined()
})

test.each([
  ['again by the next start', undefined, 3, [result]],
  ['again by the next start, if the phone loads the page again as it opens it', 'visibilitychange', 1, [result]],
  ['by the next start no more, once the user has come back', 'visibilitychange', 3, []],
  ['by the next start no more, once the user has tapped on a page that always seems hidden', 'pointerdown', 0, []],
] as const)('a result that arrives while the page is hidden is told %s', async (_, event, seconds, toldNext) => {
  const view = Object.assign(new EventTarget(), { hidden: true })
  vi.stubGlobal('document', view)
  const page = await openPage()
  holdTime(world)
  const { outcome } = await page.pay()
  await passTime(world, 3)
  expect(await outcome).toBe('included')
  expect([page.told, page.isBusy()]).toEqual([[result], false])
  view.hidden = event !== 'visibilitychange'
  if (event) view.dispatchEvent(new Event(event))
  await passTime(world, seconds)
  expect(page.closed).not.toHaveBeenCalled()

  view.hidden = false
  world.chain.calls.disturb({ method: 'get_block', do: 'hang' })
  const next = await openPage()
  await passTime(world, 2)
  expect(stored()).toBeUndefined()
  expect(next.told).toEqual(toldNext)
  // The first page may still be open, and follows a new login in the next one.
  page.logOut()
  page.logInAs('harbor-7')
  expect(stored()).toBeUndefined()
})

test('a result that arrives while the page is hidden is told at once by another page that the user sees', async () => {
  const view = Object.assign(new EventTarget(), { hidden: true })
  vi.stubGlobal('document', view)
  const [page, other] = [await openPage(), await openPage()]
  const { outcome } = await page.pay()
  other.hear()
  expect(await outcome).toBe('included')
  view.hidden = false
  expect(other.isBusy()).toBe(true)
  world.chain.calls.disturb({ method: 'get_block', do: 'hang' })
  other.hear()
  await vi.waitFor(() => expect([other.told, other.isBusy()]).toEqual([[result], false]))
  // A page that wakes up can hear of the payment after its result.
  other.hear('latestPayment')
  await new Promise(resolve => setTimeout(resolve))
  expect(other.closed).not.toHaveBeenCalled()
})

test('after a log-out and a new login the next start still looks for a payment', async () => {
  const page = await openPage()
  world.chain.calls.disturb({ method: broadcasting, do: 'hang' })
  world.chain.calls.disturb({ method: 'get_block', do: 'hang' })
  await page.pay()
  page.logOut()
  expect(stored()).toBeUndefined()
  page.logInAs('harbor-7')
  expect((await openPage()).isBusy()).toBe(true)
})

test('a page still looks for the payment of another one that has logged out', async () => {
  const [sender, page] = [await openPage(), await openPage()]
  world.chain.calls.disturb({ method: broadcasting, do: 'hang' })
  await sender.pay()
  page.hear()
  sender.logOut()
  page.hearLogOut()
  page.logInAs('harbor-7')
  expect(page.isBusy()).toBe(true)
})

test('a payment from before a restart is looked for although another account has logged out since', async () => {
  const first = await openPage()
  world.chain.calls.disturb({ method: broadcasting, do: 'cut' })
  await first.pay()
  await vi.waitFor(() => expect(world.chain.calls.recorded(broadcasting)).toHaveLength(1))
  records.set('_vantrix_wallet__currentAccount', '"marble-21"')
  const next = await openPage()
  expect(next.isBusy()).toBe(false)
  next.logOut()
  next.logInAs('harbor-7')
  expect(next.isBusy()).toBe(true)
})

test('a result shows to the account that has sent, also beyond a log-out', async () => {
  const page = await openPage()
  const { outcome } = await page.pay()
  page.logInAs('marble-21')
  records.clear()
  expect(page.isBusy()).toBe(false)
  expect(await outcome).toBe('unconfirmed')
  expect(page.told).toEqual([])
  page.logInAs('harbor-7')
  await vi.waitFor(() => expect(page.told).toEqual([result]))
  expect(page.closed).not.toHaveBeenCalled()
  page.logInAs('marble-21')
  await vi.waitFor(() => expect(page.closed).toHaveBeenCalled())
})

test('a result that only a hidden page has told, and whose notice a log-out has closed, is told after the next login', async () => {
  const view = Object.assign(new EventTarget(), { hidden: true })
  vi.stubGlobal('document', view)
  const [page, hidden] = [await openPage(), await openPage()]
  holdTime(world)
  const wake = page.sleep()
  world.chain.calls.disturb({ method: broadcasting, do: 'answer', body: null, times: 1 })
  await page.pay()
  hidden.hear()
  await passTime(world, 30)
  expect(hidden.told.splice(0)).toEqual([denial])
  page.logOut()
  hidden.hearLogOut()
  page.logInAs('harbor-7')
  hidden.hear()
  hidden.hear('user')
  // The user looks at the other page, where no notice shows any more.
  view.hidden = false
  view.dispatchEvent(new Event('visibilitychange'))
  await passTime(world, 3)
  page.hear()
  wake()
  await passTime(world, 30)
  expect([...page.told, ...hidden.told]).toContain(denial)
})

test('a refusal is told although the same is under way on another chain', async () => {
  const page = await openPage()
  holdTime(world)
  const sent = {
    chain: 'another',
    account: 'harbor-7',
    signatures: ['1f'],
    referenceBlock: 1e9,
    expiration: 1e10,
    result,
  }
  records.set('_vantrix_wallet__sentTransactions', JSON.stringify([sent]))
  page.hear()
  world.chain.calls.disturb({ method: broadcasting, do: 'refuse', times: 1 })
  const refusal = (await page.pay()).outcome.catch(() => 'refused')
  await passTime(world, 130)
  expect(await refusal).toBe('refused')
})
