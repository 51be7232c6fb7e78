import type { Endpoint } from '@domain/services/requests/Endpoint'
import { readNow } from '@domain/services/requests/readNow'
import { FinalError } from '@domain/transactions/operations'
import { text } from './text'

/** Reads the list of a service's products right before a purchase, and returns the one with this id. Throws if it is not on sale. */
export async function requireOnSale<Product extends { readonly id: number | string }>(
  products: Endpoint<readonly Product[]>,
  id: Product['id'],
  isOnSale: (product: Product) => boolean = () => true,
): Promise<Product> {
  const product = (await readNow(products)).find(other => other.id === id)
  if (!product || !isOnSale(product)) throw new FinalError(text('zorbFunds.sale_ended'))
  return product
}
