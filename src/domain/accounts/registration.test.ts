import 'fake-indexeddb/auto'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { Apis } from '@chainlib-ws'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { WalletUnlockActions, WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { openWallet } from '@domain/wallet/openWallet'
import { createWithPassword, withStranger } from '@testing/newAccount'
import { openKeysOf, unlockWalletWith } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { ConfirmStore } from '@ui/dialogs/askUser'
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { localFetch } from '../../../sandbox/localFetch'
import { storedWallet, writeStoredWallet } from '../../../sandbox/wallet/storedWallet'
import type { World } from '../../../sandbox/world'
import { createAccount, registerAccount } from './registration'
import { upgradeAccount } from './upgradeAccount'
import { loginOut } from './userEvents'

let world: World
beforeAll(async () => {
  world = await joinWorld('registration')
})
afterAll(async () => {
  await leaveWorld(world)
})

const sent = vi.fn<ReturnType<typeof localFetch>>()
beforeEach(() => {
  world.disturbances.lift()
  sent.mockReset().mockImplementation(localFetch(world))
  vi.stubGlobal('fetch', sent)
})

/** Reads the chain only once for a registration whose answer is lost. */
const searchOnce = () => vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort())

const found = (name: string) => FetchChain('getAccount', name, 15_000)

describe('with a password', () => {
  const password = 'amber-window-81'

  /** The user looks at a picture and types its digits. */
  function registration(name: string) {
    world.services.office.pictures.draw()
    return { name, password, validCode: world.services.office.pictures.newest ?? '' }
  }

  test('the account answers to the password, which never leaves the phone', async () => {
    const { answer, isSafe } = await registerAccount({ ...registration('fern-5'), referrer: 'harbor-7' })
    expect([answer, await isSafe]).toEqual(['fern-5 is registered.', true])
    const account = await found('fern-5')
    expect(account && matchKeys(account, password).size).toBe(2)
    expect(account).toMatchObject({ referrer_name: 'harbor-7' })
    expect(JSON.stringify(sent.mock.calls)).not.toContain(password)
  })

  test('a refusal is thrown in the words of the service', async () => {
    await expect(registerAccount(registration('harbor-7'))).rejects.toThrow('"harbor-7" is taken')
    await expect(registerAccount({ name: 'fern-6', password })).rejects.toThrow('picture')
  })

  test.each([
    [{ code: '0', data: 'no more today' }, 'no more today'],
    [{ code: 1, error: 'half done', data: 'done' }, 'half done'],
    [{ code: '0', data: null }, '服务拒绝了此请求'],
    [{ data: null }, '仍可能创建成功'],
    [null, '仍可能创建成功'],
  ])('%o is no success', async (body, reason) => {
    searchOnce()
    world.disturbances.add({ path: '/create-acount', do: 'answer', body })
    await expect(registerAccount(registration('fern-7'))).rejects.toThrow(reason)
  })

  test('a registration whose answer is lost has succeeded if the account has the keys of the password', async () => {
    world.disturbances.add({ path: '/create-acount', do: 'cut' })
    createWithPassword(world.chain, 'fern-8', password)
    const { isSafe } = await registerAccount(registration('fern-8'))
    expect(await isSafe).toBe(true)
    await expect(registerAccount({ ...registration('fern-8'), password: 'another-window-82' })).rejects.toThrow(
      '已被他人',
    )
  })

  test('the user is warned of a new account that others can open too, and does not stay logged in to it', async () => {
    world.disturbances.add({ path: '/create-acount', do: 'answer', body: { code: '1', data: 'fern-9 is registered.' } })
    const { isSafe } = await registerAccount(registration('fern-9'))
    // No block has the account yet.
    await vi.waitFor(() =>
      expect(world.chain.calls.recorded('get_full_accounts').at(-1)).toMatchObject({ params: [['fern-9'], false] }),
    )
    expect(ConfirmStore.getState().show).toBe(false)
    AccountActions.linkAccount('fern-9')
    createWithPassword(world.chain, 'fern-9', password, ({ owner }) => ({ owner: withStranger(owner) }))
    expect(await isSafe).toBe(false)
    expect(ConfirmStore.getState()).toMatchObject({ show: true, msg: expect.stringContaining('他人') })
    expect(AccountStore.getState().currentAccount).toBeUndefined()
  })
})

describe('with keys of the local wallet', () => {
  beforeAll(async () => {
    const chainId = Apis.chainId() ?? ''
    const brainKey = 'anchor bottle candle dragon'
    await writeStoredWallet(storedWallet({ chainId, version: 2, password: 'wallet password', brainKey, keys: {} }))
    await openWallet(chainId)
  })
  beforeEach(() => {
    loginOut()
    unlockWalletWith('wallet password')
  })

  test('the faucet creates the account, which becomes the current one', async () => {
    expect(await createAccount('reed-1')).toBe('included')
    expect(AccountStore.getState().currentAccount).toBe('reed-1')
    const account = await found('reed-1')
    const [key] = account?.active.key_auths[0] ?? []
    expect(account?.options.memo_key).toBe(key)
    expect(key && PrivateKeyStore.hasKey(key)).toBe(true)
    expect(keyring.isOpen(key ? [key] : [])).toBe(true)
  })

  test('the user is warned if the faucet has made the account with other keys', async () => {
    world.disturbances.add({ path: '/api/v1/accounts', do: 'answer', body: {} })
    await createAccount('reed-6')
    createWithPassword(world.chain, 'reed-6', 'password of a stranger')
    await vi.waitFor(() => expect(ConfirmStore.getState().title).toContain('reed-6'))
    expect(AccountStore.getState().currentAccount).toBeUndefined()
  })

  test('a page that came over https calls the faucet over https', async () => {
    vi.stubGlobal('location', { protocol: 'https:' })
    await createAccount('reed-5')
    vi.stubGlobal('location', undefined)
    expect(sent.mock.calls[0]?.[0]).toBe('https://localhost/faucet/api/v1/accounts')
  })

  test('its refusal is thrown, what it says of this phone first', async () => {
    await expect(createAccount('harbor-7')).rejects.toThrow('is taken')
    world.disturbances.add({ path: '/api/v1/accounts', do: 'refuse', text: 'One account a day.' })
    await expect(createAccount('reed-2')).rejects.toThrow('One account a day.')
    searchOnce()
    world.disturbances.add({ path: '/api/v1/accounts', do: 'cut' })
    await expect(createAccount('reed-2')).rejects.toThrow('仍可能创建成功')
    expect(AccountStore.getState().currentAccount).toBeUndefined()
  })

  async function agree(): Promise<void> {
    await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot.phase).toBe('waiting'))
    TransactionConfirmActions.broadcast()
  }

  test('a member for life can pay for another account on the chain', async () => {
    await openKeysOf('harbor-7', 'quiet-lantern-19')
    const upgrade = upgradeAccount('1.2.1124470', true)
    await agree()
    expect(await upgrade).toBe('included')

    // The user has left the page.
    expect(await createAccount('reed-3', 'harbor-7', AbortSignal.abort())).toBe('cancelled')
    const task = createAccount('reed-3', 'harbor-7')
    await agree()
    expect(await task).toBe('included')
    expect(await found('reed-3')).toMatchObject({ registrar_name: 'harbor-7', referrer_name: 'harbor-7' })
    // As after a restart: the app was closed before the outcome was known.
    ChainStore.clearCache()
    expect(await createAccount('reed-3', 'harbor-7')).toBe('included')
  })

  test('without the wallet nothing happens', async () => {
    keyring.lock()
    const task = createAccount('reed-4')
    await vi.waitFor(() => expect(WalletUnlockStore.getState().need).toBe('wallet'))
    WalletUnlockActions.cancel()
    expect(await task).toBe('cancelled')
    expect(sent).not.toHaveBeenCalled()
  })
})
