import type { ChainAsset } from '@chainlib/chain/objects'
import type { ops } from '@chainlib/serializer/records'
import type { JsonOf } from '@chainlib/serializer/Serializer'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { toChainAmount } from '@domain/money/decimal'
import { encodeMemo, memoKeyFor, unlockMemoKey } from './encodeMemo'
import { findAccount, findAsset } from './findOnChain'
import type { NewOperation, Outcome } from './operations'
import { sendOperations } from './sendOperations'

// Operations of asset issuers. Amounts are texts in whole units, as typed: "12.5".

type BitassetOptions = JsonOf<typeof ops.bitasset_options>

interface TypedAmount {
  readonly amount: string
  readonly asset_id: string
}

interface AssetTerms {
  readonly max_supply: string
  readonly max_market_fee?: string
  /** "0.25" is a quarter of a percent. */
  readonly market_fee_percent?: string
  readonly permissions: number
  readonly flags: number
  readonly description: string
  /** The rate at which the asset pays fees. */
  readonly core_exchange_rate: { readonly base: TypedAmount; readonly quote: TypedAmount }
  /** For a market-issued asset only. */
  readonly bitasset_opts?: BitassetOptions
}

export interface NewAsset extends AssetTerms {
  readonly issuer: string
  readonly symbol: string
  readonly precision: number
  readonly is_prediction_market: boolean
}

export interface AssetUpdate extends AssetTerms {
  readonly asset: ChainAsset
  readonly new_issuer?: string
}

/** The id by which a transaction names the asset that it creates. */
const NEW_ASSET = '1.3.1'

function unitsOf(amount: string, precision: number): bigint {
  const units = toChainAmount(amount, precision)
  if (units === undefined) throw new UserError(text('transfer.bad_amount', { amount }))
  return units
}

async function optionsOf(terms: AssetTerms, precision: number) {
  const { max_supply, max_market_fee = '0', market_fee_percent = '0', permissions, flags, description } = terms
  const { base, quote } = terms.core_exchange_rate
  const inUnits = async ({ amount, asset_id }: TypedAmount) => {
    const places = asset_id === NEW_ASSET ? precision : (await findAsset(asset_id)).precision
    return { amount: unitsOf(amount, places), asset_id }
  }
  return {
    max_supply: unitsOf(max_supply, precision),
    max_market_fee: unitsOf(max_market_fee, precision),
    market_fee_percent: Number(unitsOf(market_fee_percent, 2)),
    issuer_permissions: permissions,
    flags,
    description,
    core_exchange_rate: { base: await inUnits(base), quote: await inUnits(quote) },
  }
}

/** Creates an asset. In its `core_exchange_rate` the new asset is "1.3.1". */
export async function createAsset(draft: NewAsset): Promise<Outcome> {
  const { issuer, symbol, precision, is_prediction_market, bitasset_opts } = draft
  const lists = { whitelist_authorities: [], blacklist_authorities: [], whitelist_markets: [], blacklist_markets: [] }
  const common_options = { ...lists, ...(await optionsOf(draft, precision)) }
  const asset = { issuer, symbol, precision, common_options, is_prediction_market }
  return sendOperations([['asset_create', { ...asset, ...(bitasset_opts && { bitasset_opts }) }]])
}

/** Updates an asset. The options of a market-issued asset need a second operation, added only if they change. */
export async function updateAsset(update: AssetUpdate): Promise<Outcome> {
  const { asset, new_issuer, bitasset_opts } = update
  const { issuer, id: asset_to_update, options } = asset
  const { whitelist_authorities, blacklist_authorities, whitelist_markets, blacklist_markets } = options
  const lists = { whitelist_authorities, blacklist_authorities, whitelist_markets, blacklist_markets }
  const new_options = { ...lists, ...(await optionsOf(update, asset.precision)) }
  const issuerChange = new_issuer && new_issuer !== issuer ? { new_issuer } : {}
  const operations: NewOperation[] = [['asset_update', { issuer, asset_to_update, ...issuerChange, new_options }]]
  if (bitasset_opts && isChanged(bitasset_opts, asset.bitasset?.options ?? {})) {
    operations.push(['asset_update_bitasset', { issuer, asset_to_update, new_options: bitasset_opts }])
  }
  return sendOperations(operations)
}

function isChanged({ extensions, ...options }: BitassetOptions, current: Readonly<Record<string, unknown>>): boolean {
  return Object.entries(options).some(([name, value]) => value !== current[name])
}

export async function issueAsset(
  to_account: string,
  from_account: string,
  asset_id: string,
  amount: bigint,
  memo?: string,
): Promise<Outcome> {
  const [issuer, payee] = await Promise.all([findAccount(from_account), findAccount(to_account)])
  const memoKey = memoKeyFor(payee, memo)
  if (memo && memoKey && !(await unlockMemoKey(issuer))) return 'cancelled'
  const issue = { issuer: issuer.id, issue_to_account: payee.id, asset_to_issue: { amount, asset_id } }
  const sealed = memo && memoKey ? { memo: encodeMemo(await findAccount(issuer.id), memoKey, memo) } : {}
  return sendOperations([['asset_issue', { ...issue, ...sealed }]])
}

/** Burns units of an asset. */
export function reserveAsset(amount: bigint, asset_id: string, payer: string): Promise<Outcome> {
  return sendOperations([['asset_reserve', { payer, amount_to_reserve: { amount, asset_id } }]])
}

/** Fills the asset's fee pool with the core asset. The pool pays the fees that users pay with the asset. */
export async function fundPool(
  from_account: string,
  core: ChainAsset,
  { id: asset_id }: ChainAsset,
  amount: string,
): Promise<Outcome> {
  const units = unitsOf(amount, core.precision)
  return sendOperations([['asset_fund_fee_pool', { from_account, asset_id, amount: units }]])
}

/** Claims the market fees of the asset. */
export async function claimPoolFees(issuer: string, asset: ChainAsset, amount: string): Promise<Outcome> {
  const amount_to_claim = { amount: unitsOf(amount, asset.precision), asset_id: asset.id }
  return sendOperations([['asset_claim_fees', { issuer, amount_to_claim }]])
}
