import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import type { OperationName } from '@chainlib/serializer/ChainTypes'
import { CHAIN_ASSET_ID } from '@core/config'
import { estimateFee, feeIn } from '@domain/money/fees'
import { findBalance } from './findOnChain'

/** What the operation itself takes from the account, in smallest units. */
interface Spent {
  readonly amount: bigint
  readonly asset_id: string
}

/**
 * Returns the id of the asset to pay a fee in: the preferred one if the account can, else the first of its balances that
 * covers the fee, else the preferred one, so that the node's refusal names what is missing.
 */
export async function chooseFeeAsset(
  account: ChainAccount,
  operation: OperationName,
  preferred: string,
  spent?: Spent,
): Promise<string> {
  try {
    const coreFee = estimateFee(operation, (await FetchChain('getObject', '2.0.0')) ?? undefined)
    if (await canPay(account, preferred, coreFee, spent)) return preferred
    const others = Object.keys(account.balances)
    const answers = await Promise.all(others.map(asset => canPay(account, asset, coreFee, spent)))
    return others[answers.indexOf(true)] ?? preferred
  } catch (error) {
    // Sending the operation reports the same connection error.
    console.warn('The fee asset could not be chosen', error)
    return preferred
  }
}

async function canPay(account: ChainAccount, assetId: string, coreFee: number, spent?: Spent): Promise<boolean> {
  const [asset, balance] = await Promise.all([FetchChain('getAsset', assetId), findBalance(account, assetId)])
  const fee = asset ? feeIn(asset, coreFee) : undefined
  const rest = spent?.asset_id === assetId ? balance - spent.amount : balance
  if (!asset || fee === undefined || rest < fee) return false
  if (assetId === CHAIN_ASSET_ID) return true
  // The chain exchanges the fee into its own asset from the pool of the fee's asset.
  const pool = await FetchChain('getObject', asset.dynamic_asset_data_id)
  return Number(pool?.['fee_pool'] ?? 0) >= coreFee
}
