import Big from 'big.js'
import { percentText } from './percentText'

/** What the services send about the fee of a withdrawal to an address outside the chain. */
export interface GatewayFee {
  /** A share of the amount, or fixed. null if it could not be read. */
  readonly gateFee: string | number | null
  /** Tells which. Its meaning depends on the service. */
  readonly gateFeeType: unknown
}

/** Whether the fee of a withdrawal from the chain or from a product wallet is a share: only the number 1 says so. */
const isShare = ({ gateFeeType }: GatewayFee) => gateFeeType === 1

/** Returns the fee of a withdrawal from the chain or from a product wallet, such as "0.2%" or "5 RMC". Undefined if it is not known. */
export function gatewayFeeText(fee: GatewayFee, unit = ''): string | undefined {
  const { gateFee } = fee
  if (gateFee === null) return undefined
  return isShare(fee) ? percentText(gateFee) : `${new Big(gateFee).toFixed()} ${unit}`.trimEnd()
}

/** Returns the same fee for an amount, in its unit. A fee that is not known is 0. */
export function gatewayFeeFor(amount: string, fee: GatewayFee): Big {
  return new Big(fee.gateFee ?? 0).times(isShare(fee) ? amount : 1)
}

/**
 * Returns the partner's fee for an amount of KVQ, without its unit. Only the text "2" means a fixed fee; a share has six
 * decimals. Undefined without an amount to take it of, or if the fee is not known.
 */
export function partnerFee({ gateFee, gateFeeType }: GatewayFee, amount: string | undefined): string | undefined {
  if (gateFee === null) return undefined
  if (gateFeeType === '2') return new Big(gateFee).toFixed()
  return amount && new Big(amount).times(gateFee).toFixed(6)
}
