import Big from 'big.js'
import type { PartnerGateInfo } from './partnerGateway'

/** Returns the partner's fee without its unit: fixed, or a share of the KVQ amount with six decimals. Empty without an amount. */
export function partnerFee({ gateFeeType, gateFee }: PartnerGateInfo, amount: string | undefined): string {
  if (gateFeeType === '2') return new Big(gateFee).toFixed()
  return amount ? new Big(amount).times(gateFee).toFixed(6) : ''
}
