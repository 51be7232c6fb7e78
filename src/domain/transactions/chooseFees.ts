import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { CHAIN_ASSET_ID } from '@core/config'
import { isBalance } from '@domain/live/isBalance'
import { coreWorth, feeIn } from '@domain/money/fees'

interface Units {
  readonly asset_id: string
  /** In smallest units. */
  readonly amount: bigint
}

/** The fee of an operation that is not sent yet. */
export interface DueFee {
  /** Id of the account that pays. */
  readonly payer: string
  /** Id of the asset to pay in, if the account can. */
  readonly wish: string
  /** In smallest units of the chain's own asset. */
  readonly coreFee: number
  /** What the node requires in the wished asset. Default: computed by the rate of that asset, as for all others. */
  readonly wishedFee?: number | undefined
  /** What the operation itself takes from the payer's balances. Below zero: what it adds to them. Undefined if that is not known. */
  readonly spent?: readonly Units[] | undefined
}

export interface ChosenFee extends Units {
  /** In smallest units of the chain's own asset. Rounded up to a coarse asset, a fee can be worth far more than it costs. */
  readonly worth: number
  /** False if none of the payer's balances covers it. */
  readonly isCovered: boolean
}

/** An amount that the transaction takes from a balance, and for a fee what it takes from the fee pool of its asset. */
type Taken = Pick<DueFee, 'payer'> & Units & Partial<Pick<ChosenFee, 'worth'>>

/** Fees that are worth at most this many times what the chain asks for are equally good. */
const CHEAP = 2

/**
 * Chooses what the fees of one transaction are paid in: the wish, else the chain's own asset, else another of the payer's
 * balances, each only if it covers the fee besides what the transaction spends and its other fees. Of the other balances it is the
 * first in which rounding at most doubles the fee, else the cheapest: the smallest unit of a coin can be worth 10,000 fees. If no
 * balance covers the fee, it is in the asset that would pay it alone, or in the wish. An operation that costs nothing gets the
 * chain's own asset. Undefined while the chain cache does not know enough.
 */
export function chooseFees(due: readonly DueFee[]): readonly ChosenFee[] | undefined {
  const spent = due.flatMap(({ payer, spent = [] }) => spent.map(units => ({ payer, ...units })))
  const chosen: (DueFee & ChosenFee)[] = []
  for (const fee of due) {
    const choice = chooseFee(fee, [...spent, ...chosen])
    if (!choice) return undefined
    chosen.push({ ...fee, ...choice })
  }
  return chosen
}

/** Makes the chain cache read what `chooseFees` will need, balances and fee pools, while the fees are not known yet. */
export function readAheadForFees(due: readonly Omit<DueFee, 'coreFee'>[]): void {
  // Nothing is read for an operation that costs nothing.
  chooseFees(due.map(fee => ({ ...fee, coreFee: 1 })))
}

function chooseFee(due: DueFee, taken: readonly Taken[]): ChosenFee | undefined {
  const { payer, wish, coreFee } = due
  if (coreFee === 0) return { asset_id: CHAIN_ASSET_ID, amount: 0n, worth: 0, isCovered: true }
  const account = ChainStore.getAccount(payer)
  if (account === undefined) return undefined
  const balances = account?.balances ?? {}
  /** Returns undefined until all of them are known, so that they are read at the same time. */
  const feesIn = (assets: readonly string[]) => {
    const fees = assets.map(asset => feeFrom(balances[asset], asset, due, taken))
    return fees.includes(undefined) ? undefined : fees.filter(fee => !!fee)
  }
  const usual = feesIn([wish, CHAIN_ASSET_ID])
  const covered = usual?.find(fee => fee.isCovered)
  if (covered) return covered
  // An account that holds neither pays in another asset. The choice does not wait for these two, which saves seconds on a slow line.
  if (!usual && (wish in balances || CHAIN_ASSET_ID in balances)) return undefined
  const others = feesIn(Object.keys(balances))
  const other = others && cheapest(others, coreFee)
  if (!usual || !others || other) return other
  const alone = taken.length > 0 ? chooseFee(due, []) : usual[0]
  return alone && { ...alone, isCovered: false }
}

/** Returns the cheapest of the fees that are covered, the first one if several are cheap enough. */
function cheapest(fees: readonly ChosenFee[], coreFee: number): ChosenFee | undefined {
  const cost = ({ worth }: ChosenFee) => Math.max(worth, CHEAP * coreFee)
  return fees.filter(fee => fee.isCovered).sort((one, other) => cost(one) - cost(other))[0]
}

/** Returns the fee in an asset, null if no fee can be paid in it, and undefined while that is not known. */
function feeFrom(
  balanceId: string | undefined,
  asset_id: string,
  { payer, wish, coreFee, wishedFee }: DueFee,
  taken: readonly Taken[],
): ChosenFee | null | undefined {
  const isCore = asset_id === CHAIN_ASSET_ID
  const asset = ChainStore.getAsset(asset_id)
  const balance = balanceId === undefined ? null : ChainStore.getObject(balanceId)
  const data = isCore ? null : asset && ChainStore.getObject(asset.dynamic_asset_data_id)
  if (asset === undefined || balance === undefined || data === undefined) return undefined
  const amount = asset && ((asset_id === wish && wishedFee) || feeIn(asset, coreFee))
  if (!amount) return null

  const ofAsset = taken.filter(other => other.asset_id === asset_id)
  const spent = ofAsset.reduce((sum, other) => (other.payer === payer ? sum + other.amount : sum), 0n)
  const held = balance && isBalance(balance) ? toBigInt(balance.balance) : 0n
  // The chain exchanges the fee into its own asset from the pool of the fee's asset.
  const worth = coreWorth(asset, amount)
  const drawn = ofAsset.reduce((sum, other) => sum + (other.worth ?? 0), worth)
  if (!isCore && drawn > Number(data?.['fee_pool'] ?? 0)) return null
  const rest = held - (spent > 0n ? spent : 0n)
  return { asset_id, amount: BigInt(amount), worth, isCovered: rest >= amount }
}
