import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import { CHAIN_ASSET_ID, defaultFeeAsset } from '@core/config'
import { Asset } from '@domain/money/Asset'
import { estimateFee, feeIn } from '@domain/money/fees'
import { chooseFeeAsset } from '@domain/transactions/chooseFeeAsset'
import { findAsset } from '@domain/transactions/findOnChain'
import { transferFeeAsset } from '@domain/transactions/sendTransfer'
import type { OrderRules } from './orderRules'

/** Returns the fee of one order, in the asset that pays it. */
export async function orderFee(account: ChainAccount, { feeAsset }: OrderRules): Promise<Asset> {
  const id =
    feeAsset === 'payable'
      ? await chooseFeeAsset(account, 'limit_order_create', CHAIN_ASSET_ID)
      : transferFeeAsset(await findAsset(defaultFeeAsset[0]))
  const [asset, globals] = await Promise.all([findAsset(id), FetchChain('getObject', '2.0.0')])
  const amount = feeIn(asset, estimateFee('limit_order_create', globals ?? undefined))
  return new Asset({ asset_id: asset.id, precision: asset.precision, amount: amount ?? 0 })
}
