import Big from 'big.js'
import type { PartnerGateInfo } from './partnerGateway'

/**
 * Returns the partner's fee without its unit: fixed, or a share of the KVQ amount with six decimals. Empty without an amount
 * or a fee.
 */
export function partnerFee({ gateFeeType, gateFee }: PartnerGateInfo, amount: string | undefined): string {
  if (gateFee === null) return ''
  if (gateFeeType === '2') return new Big(gateFee).toFixed()
  return amount ? new Big(amount).times(gateFee).toFixed(6) : ''
}
