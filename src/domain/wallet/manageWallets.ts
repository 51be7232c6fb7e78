import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { key } from '@chainlib/ecc'
import { text } from '@core/i18n/text'
import { fileMissing } from '@core/missingFiles'
import { nextPaint } from '@core/nextPaint'
import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { BalanceClaimActiveStore } from './balanceClaims'
import { enqueue } from './enqueue'
import { keyring } from './keys/keyring'
import { KEYS_STORED } from './keys/PrivateKeyStore'
import { openCipher, sealWallet } from './keys/passwordScheme'
import { WalletUnlockActions } from './keys/unlock'
import { closeWallet, loadWalletDataNow, openNamedWallet } from './openWallet'
import { iDB, type WalletContent } from './storage/database'
import { PrivateKeyTcomb } from './storage/records'
import { writeProperties } from './storage/rootDatabase'
import { deleteWalletDatabase, storeNewWallet } from './storage/walletDatabase'
import { WalletManagerStore } from './WalletManagerStore'

/** Switches to another wallet. Locks the keys, even if this wallet is open already. */
export async function switchWallet(name: string): Promise<void> {
  const wallet = checkName(name || 'default')
  WalletUnlockActions.lock()
  await withList(async chainId => {
    const isCurrent = wallet === WalletManagerStore.getState().current_wallet && wallet === iDB.wallet_name
    if (!isCurrent) await switchTo(chainId, wallet)
  })
}

/** Creates a wallet, switches to it and leaves it unlocked. Without a brain key it gets a new one. */
export async function createWallet(name: string, password: string, brainKey?: string): Promise<void> {
  const wallet = checkName(name || 'default')
  if (!password) throw new UserError(text('wallet.password_required'))
  if (brainKey) checkBrainKey(brainKey)
  await withList(async chainId => {
    const phrase = brainKey ? key.normalize_brainKey(brainKey) : key.suggest_brain_key(await loadWords())
    // The phrase and the wallet's secret block the page for a quarter of a second each.
    await nextPaint()
    const record = sealWallet({
      name: wallet,
      password,
      brainKey: phrase,
      chainId,
      isBrainKeyKept: Boolean(brainKey),
    })
    await storeAndSwitch(chainId, wallet, { wallet: [{ ...record }] })
    keyring.open({ wallet: openCipher(record, password) })
  })
}

/** Stores the content of a backup as a new wallet and switches to it, locked. */
export async function restoreWallet(name: string, content: WalletContent): Promise<void> {
  const wallet = checkName(name.toLowerCase())
  checkContent(content)
  await withList(async chainId => {
    if (WalletManagerStore.getState().wallet_names.includes(wallet)) throw new UserError(text('wallet.name_taken'))
    await storeAndSwitch(chainId, wallet, content)
  })
}

/**
 * Deletes a wallet. After the current one, opens the first of the others. Returns whether its keys are gone: another page may
 * keep them until it is closed.
 */
export function deleteWallet(name: string): Promise<boolean> {
  return withList(async chainId => {
    const { wallet_names, current_wallet } = WalletManagerStore.getState()
    if (!wallet_names.includes(name)) throw new UserError(text('wallet.unknown_name'))
    const left = wallet_names.filter(other => other !== name)
    const state = { wallet_names: left, current_wallet: name === current_wallet ? left[0] : current_wallet }

    // The list first: if that fails, the keys are still there.
    await writeProperties(chainId, state)
    const isOpen = iDB.wallet_name === name
    let isGone: boolean
    try {
      // The browser does not delete an open database.
      if (isOpen) await closeWallet()
      isGone = await deleteWalletDatabase(chainId, name)
    } catch (error) {
      // If that fails too, the next start lists the wallet again.
      await writeProperties(chainId, { wallet_names, current_wallet }).catch(console.error)
      if (isOpen) await openNamedWallet(chainId, name)
      throw error
    }
    WalletManagerStore.set(state)
    if (isOpen) {
      await openNamedWallet(chainId, state.current_wallet ?? '')
      await reloadChainData()
    }
    return isGone
  })
}

/** Runs a task with the current list of wallets, which another page may have changed. */
function withList<Result>(task: (chainId: string) => Promise<Result>): Promise<Result> {
  return enqueue(async () => {
    const chainId = iDB.chain_id
    if (chainId === undefined) throw new UserError(text('wallet.not_open'))
    await WalletManagerStore.read(chainId)
    return task(chainId)
  })
}

async function storeAndSwitch(chainId: string, wallet: string, content: WalletContent): Promise<void> {
  const takeOut = await storeNewWallet(chainId, wallet, content)
  try {
    await switchTo(chainId, wallet)
  } catch (error) {
    await takeOut().catch(cause => console.error('The unfinished wallet is still stored', cause))
    throw error
  }
  storage.announce(KEYS_STORED)
}

async function switchTo(chainId: string, wallet: string): Promise<void> {
  const { wallet_names } = WalletManagerStore.getState()
  const state = {
    wallet_names: wallet_names.includes(wallet) ? wallet_names : [...wallet_names, wallet],
    current_wallet: wallet,
  }
  await openNamedWallet(chainId, wallet, () => writeProperties(chainId, state))
  WalletUnlockActions.lock()
  WalletManagerStore.set(state)
  await reloadChainData()
}

function reloadChainData(): Promise<void> {
  void BalanceClaimActiveStore.setPubkeys([])
  ChainStore.clearCache()
  ChainStore.notifySubscribers()
  return loadWalletDataNow()
}

function checkName(name: string): string {
  if (!/^[a-z0-9_-]+$/.test(name)) throw new UserError(text('wallet.invalid_name'))
  return name
}

function checkBrainKey(brainKey: string): void {
  if (!brainKey.trim()) throw new UserError(text('wallet.brainkey_empty'))
  if (brainKey.length < 50) throw new UserError(text('wallet.brainkey_short'))
}

/** Throws if the content could not be stored or opened. Accepts wallet records of older versions. */
function checkContent({ wallet = [], private_keys = [], linked_accounts = [] }: WalletContent): void {
  if (wallet.length === 0) throw new UserError(text('wallet.backup_invalid'))
  try {
    // No password opens a wallet without the last two.
    const fields = ['public_name', 'password_pubkey', 'encryption_key']
    const texts = [
      ...wallet.flatMap(record => fields.map(field => record[field])),
      ...linked_accounts.map(account => account['name']),
    ]
    const pubkeys = new Set(private_keys.map(record => PrivateKeyTcomb(record).pubkey))
    if (texts.every(value => typeof value === 'string') && pubkeys.size === private_keys.length) return
  } catch (cause) {
    throw new UserError(text('wallet.invalid_backup'), { cause })
  }
  throw new UserError(text('wallet.invalid_backup'))
}

async function loadWords(): Promise<string> {
  const { default: dictionary } = await import('./keys/dictionary.json').catch(fileMissing)
  return dictionary.en
}
