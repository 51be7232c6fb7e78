import { operationNames } from '../../serializer/ChainTypes'
import type { OperationPair } from '../../serializer/records/operations'
import { member } from '../../serializer/Serializer'
import { toBigInt } from '../../serializer/toBigInt'
import { type RequiredFee, requireNode, type WireOperation } from '../ChainNode'
import type { AssetAmount } from '../objects'
import { proposedIn } from './proposals'
import { toWire } from './toWire'

const CORE = '1.3.0'

/** The fees of all requested operations, by asset. */
type FeeSets = ReadonlyMap<string, readonly RequiredFee[]>

/** The fee of one operation in the core asset, and in the asset that it names if the node has a price for it. */
interface Priced {
  readonly asset: string
  readonly core: AssetAmount
  readonly own: AssetAmount | undefined
}

/**
 * Returns the operations with the fees that the node requires. Keeps fees that are already set. With `alikeOnce`,
 * requests only one fee for transfers that cost the same.
 */
export async function withRequiredFees(
  operations: readonly OperationPair[],
  alikeOnce: boolean,
): Promise<readonly OperationPair[]> {
  const wire = operations.map(toWire)
  const keys = wire.map((pair, position) => (alikeOnce && costKey(pair)) || String(position))
  const requested = [...new Set(keys)]
  const requests = wire.filter((_, position) => keys.indexOf(keys[position] ?? '') === position)
  const payers = [...requests, ...requests.flatMap(([, fields]) => proposedIn(fields))]
  const others = [...new Set(payers.map(feeAsset))].filter(asset => asset !== CORE)

  const [coreFees, otherFees, pools] = await Promise.all([
    readFees(requests, CORE),
    readOtherFees(requests, others),
    readPools(others),
  ])
  const fees: FeeSets = new Map([...otherFees, [CORE, coreFees]])

  const positions = keys.map(key => requested.indexOf(key))
  const chosen = feesWithinPools(
    wire.map((pair, index) => price(pair, asset => fees.get(asset)?.[positions[index] ?? 0])),
    pools,
  )
  return operations.map(([id, fields], index) => {
    const fee = isFree(fields) ? chosen[index] : member(fields, 'fee')
    const proposed = proposedIn(wire[index]?.[1] ?? {})
    if (proposed.length === 0) return [id, { ...fields, fee }]
    const proposedFees = feesWithinPools(
      proposed.map((pair, nth) => price(pair, asset => feesInside(fees.get(asset)?.[positions[index] ?? 0])[nth])),
      pools,
    )
    const proposed_ops = proposed.map(([inner, its], nth) => ({ op: [inner, { ...its, fee: proposedFees[nth] }] }))
    return [id, { ...fields, fee, proposed_ops }]
  })
}

/**
 * A fee in another asset is paid from that asset's fee pool. If the pool cannot cover all operations that use it, they
 * all pay in the core asset.
 */
function feesWithinPools(operations: readonly Priced[], pools: ReadonlyMap<string, bigint>): readonly AssetAmount[] {
  const needed = new Map<string, bigint>()
  for (const { asset, core } of operations) {
    needed.set(asset, (needed.get(asset) ?? 0n) + toBigInt(core.amount))
  }
  return operations.map(({ asset, core, own }) => {
    const isCovered = asset === CORE || (needed.get(asset) ?? 0n) <= (pools.get(asset) ?? 0n)
    return own && isCovered ? own : core
  })
}

function price(pair: WireOperation, feeIn: (asset: string) => RequiredFee | undefined): Priced {
  const asset = feeAsset(pair)
  const core = feeIn(CORE)
  const own = feeIn(asset)
  if (!core) throw new Error('The node did not price every operation')
  return { asset, core: ownFee(core), own: own && ownFee(own) }
}

function ownFee(fee: RequiredFee): AssetAmount {
  return 'amount' in fee ? fee : fee[0]
}

function feesInside(fee: RequiredFee | undefined): readonly RequiredFee[] {
  return !fee || 'amount' in fee ? [] : fee[1]
}

function readFees(requests: readonly WireOperation[], asset: string): Promise<readonly RequiredFee[]> {
  return requireNode().db_api().exec('get_required_fees', [requests, asset])
}

/** Returns no fees if the node cannot price in one of the assets, for instance because it has no exchange rate. */
async function readOtherFees(requests: readonly WireOperation[], assets: readonly string[]): Promise<FeeSets> {
  try {
    return new Map(await Promise.all(assets.map(async asset => [asset, await readFees(requests, asset)] as const)))
  } catch (error) {
    console.warn('get_required_fees API error: ', error instanceof Error ? error.message : error)
    return new Map()
  }
}

async function readPools(assets: readonly string[]): Promise<ReadonlyMap<string, bigint>> {
  if (assets.length === 0) return new Map()
  const ids = assets.map(asset => asset.replace(/^1/, '2'))
  const pools = await requireNode().db_api().exec('get_objects', [ids])
  return new Map(
    assets.map((asset, index) => {
      const pool = pools[index]?.['fee_pool']
      return [asset, typeof pool === 'number' || typeof pool === 'string' ? toBigInt(pool) : 0n]
    }),
  )
}

function feeAsset([, fields]: WireOperation): string {
  return String(member(fields['fee'], 'asset_id'))
}

function isFree(fields: object): boolean {
  const fee = member(fields, 'fee')
  return !fee || String(member(fee, 'amount')) === '0'
}

/** Returns the same key for transfers of one asset with memos of equal length, and undefined for other operations. */
function costKey([id, fields]: WireOperation): string | undefined {
  if (operationNames[id] !== 'transfer') return undefined
  const memo = member(fields['memo'], 'message')
  return `${member(fields['amount'], 'asset_id')} ${typeof memo === 'string' ? memo.length : 'none'}`
}
