import { assets, type GatewayTerms } from '../../assets.ts'
import { serviceAccount } from '../../chain/seed.ts'

export interface TradePair {
  /** A symbol of the chain in lower case. */
  readonly coinType: string
  readonly tradePairId: number
  /** In whole coins. */
  readonly rechargeMinAmount: number
  readonly withdrawMinAmount: number
  /** 0: closed. */
  readonly openRecharge: number
  readonly openWithdraw: number
  readonly gatewayAccount: string
  /** A share of the amount if the type is 1, else an amount. */
  readonly gateFee: number
  readonly gateFeeType: number
}

/** Coins that can be deposited from outside the chain and withdrawn. */
export const tradePairs: readonly TradePair[] = assets.flatMap(({ symbol, gateway }) =>
  gateway ? pairOf(symbol, gateway) : [],
)

function pairOf(symbol: string, { id, minimumIn, minimumOut, fee, isShare, closed }: GatewayTerms): TradePair {
  return {
    coinType: symbol.toLowerCase(),
    tradePairId: id,
    rechargeMinAmount: minimumIn,
    withdrawMinAmount: minimumOut,
    openRecharge: Number(closed !== 'in' && closed !== 'both'),
    openWithdraw: Number(closed !== 'out' && closed !== 'both'),
    gatewayAccount: serviceAccount,
    gateFee: fee,
    gateFeeType: isShare ? 1 : 0,
  }
}

/** "USDT" for "ZORB.USDT": the coin that memos and addresses belong to. */
export function coinOf(symbol: string): string {
  return symbol.replace(/^ZORB\./, '')
}
