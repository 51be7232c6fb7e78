/*
 * Creates and changes assets and moves their supply and fee funds. An asset's state is spread over
 * linked objects: 1.3 holds the asset itself, 2.3 its fee pool and collected fees, 2.4 the options
 * of a pegged one, the latter two reached through ids in the first. Operations for the issuer
 * alone go through ownAsset, while asset_reserve and asset_fund_fee_pool are open to other
 * accounts. bitasset_data_id tells the two kinds apart: with it an asset can have its peg options
 * updated, but can be neither issued nor reserved.
 */
import type { ChainAsset, PriceRatio } from '@chainlib/chain/objects'
import { coreAmount, nodeAmount } from './amounts.ts'
import { credit, debit } from './balances.ts'
import { account, checkAmount, defineOperation, done, type OperationDefinition } from './defineOperation.ts'
import {
  asset,
  assetOptions,
  bitassetOptions,
  encode,
  flag,
  id,
  int64,
  memo,
  noExtensions,
  optional,
  text,
  uint8,
} from './encode.ts'
import { first } from './lookups.ts'
import { changeSupply } from './market/match.ts'
import type { Objects } from './Objects.ts'
import { putAsset } from './putAsset.ts'

/** In its own exchange rate, a new asset has this id until it gets one. */
const newAsset = '1.3.1'

export const assetOperations: readonly OperationDefinition[] = [
  defineOperation(
    'asset_create',
    {
      fee: asset,
      issuer: account,
      symbol: text,
      precision: uint8,
      common_options: assetOptions,
      bitasset_opts: optional(bitassetOptions),
      is_prediction_market: flag,
      extensions: noExtensions,
    },
    {
      actor: ({ issuer }) => issuer,
      // The fee depends on length alone: "ABC" pays symbol3, "ABCD" symbol4 and "ABCDE"
      // long_symbol. A symbol of one or two characters also lands on long_symbol, but apply
      // refuses it.
      feeName: ({ symbol }) => (symbol.length === 3 ? 'symbol3' : symbol.length === 4 ? 'symbol4' : 'long_symbol'),
      paidBytes: ({ common_options }) => encode(assetOptions, common_options).length,
      apply({ issuer, symbol, precision, common_options, bitasset_opts, is_prediction_market }, objects) {
        // A capital letter, then 1 to 14 capitals, digits or dots, then a capital or digit. That
        // makes 3 to 16 characters, with no dot at either end.
        if (!/^[A-Z][A-Z0-9.]{1,14}[A-Z0-9]$/.test(symbol)) throw new Error(`"${symbol}" is not a symbol`)
        if (first(objects.all('1.3'), asset => asset.symbol === symbol)) throw new Error(`${symbol} already exists`)
        if (precision > 12) throw new Error('the precision must not exceed 12')
        if (bitasset_opts) objects.need('1.3', bitasset_opts.short_backing_asset)
        const newId = objects.newId('1.3')
        // The issuer cannot know the new id when signing. A rate of 1 in 1.3.1 to 5 in 1.3.0 is
        // therefore stored as 1 in the new id to 5 in 1.3.0; a side in another asset stays as it
        // is.
        const withNewId = (side: PriceRatio[keyof PriceRatio]) =>
          side.asset_id === newAsset ? { ...side, asset_id: newId } : side
        const { base, quote } = common_options.core_exchange_rate
        // Without bitasset_opts the spread adds nothing and pegged is absent. With them, the asset
        // starts without any price feeds.
        putAsset(objects, {
          id: newId,
          symbol,
          precision,
          issuer,
          options: { ...common_options, core_exchange_rate: { base: withNewId(base), quote: withNewId(quote) } },
          ...(bitasset_opts && { pegged: { options: bitasset_opts, is_prediction_market, feeds: [] } }),
        })
        return [1, newId]
      },
    },
  ),

  defineOperation(
    'asset_update',
    {
      fee: asset,
      issuer: account,
      asset_to_update: id('1.3'),
      new_issuer: optional(account),
      new_options: assetOptions,
      extensions: noExtensions,
    },
    {
      actor: ({ issuer }) => issuer,
      paidBytes: ({ new_options }) => encode(assetOptions, new_options).length,
      apply({ issuer, asset_to_update, new_issuer, new_options }, objects) {
        const previous = ownAsset(objects, asset_to_update, issuer)
        if (new_issuer !== undefined) objects.need('1.2', new_issuer)
        // The options are replaced as a whole, so the sender has to repeat those that should stay.
        // After a change of issuer, ownAsset refuses the previous one.
        objects.put('1.3', { ...previous, issuer: new_issuer ?? issuer, options: new_options })
        return done
      },
    },
  ),

  defineOperation(
    'asset_update_bitasset',
    { fee: asset, issuer: account, asset_to_update: id('1.3'), new_options: bitassetOptions, extensions: noExtensions },
    {
      actor: ({ issuer }) => issuer,
      apply({ issuer, asset_to_update, new_options }, objects) {
        const { symbol, bitasset_data_id } = ownAsset(objects, asset_to_update, issuer)
        if (bitasset_data_id === undefined) throw new Error(`${symbol} is not pegged to anything`)
        objects.need('1.3', new_options.short_backing_asset)
        // Replaces only the options. The spread keeps the rest of the 2.4 object, and the asset's
        // own 1.3 object is not written.
        objects.put('2.4', { ...objects.need('2.4', bitasset_data_id), options: new_options })
        return done
      },
    },
  ),

  defineOperation(
    'asset_issue',
    {
      fee: asset,
      issuer: account,
      asset_to_issue: asset,
      issue_to_account: account,
      memo: optional(memo),
      extensions: noExtensions,
    },
    {
      actor: ({ issuer }) => issuer,
      paidBytes: ({ memo: memoData }) => (memoData ? 1 + encode(memo, memoData).length : 0),
      otherAccounts: ({ issue_to_account }) => [issue_to_account],
      apply({ issuer, asset_to_issue, issue_to_account }, objects) {
        checkAmount(objects, asset_to_issue)
        const { symbol, bitasset_data_id } = ownAsset(objects, asset_to_issue.asset_id, issuer)
        if (bitasset_data_id !== undefined) throw new Error(`${symbol} is borrowed, not issued`)
        objects.need('1.2', issue_to_account)
        // The supply grows by the same amount that the account is credited with, so that the
        // supply keeps matching what is held. asset_reserve does the reverse with a negative
        // change.
        changeSupply(objects, asset_to_issue.asset_id, BigInt(asset_to_issue.amount))
        credit(objects, issue_to_account, asset_to_issue)
        return done
      },
    },
  ),

  defineOperation(
    'asset_reserve',
    { fee: asset, payer: account, amount_to_reserve: asset, extensions: noExtensions },
    {
      actor: ({ payer }) => payer,
      apply({ payer, amount_to_reserve }, objects) {
        checkAmount(objects, amount_to_reserve)
        const { symbol, bitasset_data_id } = objects.need('1.3', amount_to_reserve.asset_id)
        if (bitasset_data_id !== undefined) throw new Error(`${symbol} is paid back, not reserved`)
        debit(objects, payer, amount_to_reserve)
        changeSupply(objects, amount_to_reserve.asset_id, -BigInt(amount_to_reserve.amount))
        return done
      },
    },
  ),

  defineOperation(
    'asset_fund_fee_pool',
    { fee: asset, from_account: account, asset_id: id('1.3'), amount: int64, extensions: noExtensions },
    {
      actor: ({ from_account }) => from_account,
      apply({ from_account, asset_id, amount }, objects) {
        // The field is a bare number without an asset. The pool is filled in 1.3.0, whichever
        // asset it belongs to, so coreAmount adds that id for the check and the debit.
        const paid = coreAmount(BigInt(amount))
        checkAmount(objects, paid)
        debit(objects, from_account, paid)
        const data = objects.need('2.3', objects.need('1.3', asset_id).dynamic_asset_data_id)
        // Adds as bigint because large amounts are stored as text: "5000000000" + 7 would
        // otherwise join to "50000000007". nodeAmount turns the sum back into the stored form.
        objects.put('2.3', { ...data, fee_pool: nodeAmount(BigInt(data.fee_pool) + BigInt(amount)) })
        return done
      },
    },
  ),

  defineOperation(
    'asset_claim_fees',
    { fee: asset, issuer: account, amount_to_claim: asset, extensions: noExtensions },
    {
      actor: ({ issuer }) => issuer,
      apply({ issuer, amount_to_claim }, objects) {
        checkAmount(objects, amount_to_claim)
        const { symbol, dynamic_asset_data_id } = ownAsset(objects, amount_to_claim.asset_id, issuer)
        const data = objects.need('2.3', dynamic_asset_data_id)
        // May become negative, which the next line uses as its test: with 900 collected, claiming
        // 250 leaves 650, while claiming 1000 gives -100 and throws.
        const rest = BigInt(data.accumulated_fees) - BigInt(amount_to_claim.amount)
        if (rest < 0n) throw new Error(`${symbol} has only ${data.accumulated_fees} in fees`)
        objects.put('2.3', { ...data, accumulated_fees: nodeAmount(rest) })
        credit(objects, issuer, amount_to_claim)
        return done
      },
    },
  ),
]

/**
 * Returns the asset so that callers need no second lookup. It only compares the issuer field with
 * the stored issuer. That the issuer has signed is a separate matter, which is why those
 * operations also name the same field as their actor.
 */
function ownAsset(objects: Objects, id: string, issuer: string): ChainAsset {
  const found = objects.need('1.3', id)
  if (found.issuer !== issuer) throw new Error(`${found.symbol} belongs to another issuer`)
  return found
}
