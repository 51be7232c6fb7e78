import { apiConfig } from '@core/config'
import { listOf, textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'

export const dividendProduct = v.object({
  /** Sent back exactly as received. */
  id: v.union([v.number(), v.string()]),
  /** The kind of product: "01" or "02". */
  productAlias: v.nullish(textual, ''),
  earningsType: v.nullish(textual, ''),
  buyMinAmount: v.nullish(textual, '0'),
  /** "01": at the end of the term. */
  redeemMethod: v.nullish(textual, ''),
  prdStatic: v.nullish(textual, ''),
  /** The term, in words. */
  marketDescribe: v.nullish(textual, ''),
})
export type DividendProduct = v.InferOutput<typeof dividendProduct>

export const dividendProducts: Endpoint<readonly DividendProduct[]> = {
  path: apiConfig.zdvProductList,
  data: listOf(dividendProduct),
}

export function isOnSale({ prdStatic }: DividendProduct): boolean {
  return prdStatic === '02'
}
