import Big from 'big.js'
import type { Chain } from '../chain/Chain.ts'
import { accountBy } from '../chain/lookups.ts'
import { isAddress } from '../desk/addresses.ts'
import type { DepositAddresses } from '../desk/DepositAddresses.ts'
import { gatewayRecord } from '../desk/gatewayRecord.ts'
import { pay } from '../desk/pay.ts'
import type { Movement, Payout } from '../desk/payment.ts'
import type { Clock, Reply, ServiceRequest } from '../peers.ts'
import { coins } from './coins.ts'

export interface ExchangeState {
  readonly clock: Clock
  readonly chain: Chain
  readonly depositAddresses: DepositAddresses
  /** Oldest first. `amount` is in coins, `received` in KVQ. */
  readonly deposits: Movement[]
  /** Oldest first. `amount` is in KVQ, `received` in coins. */
  readonly payouts: Payout[]
}

interface Call {
  /** What stands for "*" in the endpoint's path. */
  readonly names: readonly string[]
  readonly request: ServiceRequest
  readonly state: ExchangeState
}

/** By method and path. */
const endpoints: Readonly<Record<string, (call: Call) => unknown>> = {
  'GET /api/exchange/list': () => ({
    data: { withdraw: coins.map(({ coinType, tradeRate, lowerLimit }) => ({ coinType, tradeRate, lowerLimit })) },
  }),

  'POST /api/exchange/getAddress/*/*/KVQ': ({ names: [account = '', coinType], state }) => ({
    data: { inputAddress: depositAddress(state, account, coinNamed(coinType)) },
  }),

  'GET /api/exchange/rate/KVQ/*'({ names: [coinType] }) {
    const { intermediateAccount, gateFeeType, gateFee } = coinNamed(coinType)
    return { data: { coinType, intermediateAccount, gateFeeType, gateFee } }
  },

  'GET /api/exchange/*/address-validator': ({ names: [coinType], request }) => ({
    data: { isValid: isAddress(coinNamed(coinType).coinType, request.query['address'] ?? '') },
  }),

  // Amounts in coins.
  'GET /api/v0/ol/support/latelyRecharge': ({ request, state }) =>
    records(state.deposits, 'account', request, ({ amount }) => amount),
  'GET /api/v0/ol/support/latelyWithdraw': ({ request, state }) =>
    records(state.payouts, 'account', request, ({ received }) => received),

  // Amounts in KVQ.
  'GET /api/exchange/latelyRecharge': ({ request, state }) => ({
    data: { list: records(state.deposits, 'accountName', request, ({ received }) => received) },
  }),
  'GET /api/exchange/latelyWithdraw': ({ request, state }) => ({
    data: { list: records(state.payouts, 'accountName', request, ({ amount }) => amount) },
  }),
}

/** Answers the calls of the exchange, which come without token and body. */
export function exchange(request: ServiceRequest, state: ExchangeState): Reply | undefined {
  const { method, path, query, headers, body } = request
  for (const [place, answer] of Object.entries(endpoints)) {
    const found = new RegExp(`^${place.replaceAll('*', '([^/]+)')}$`).exec(`${method} ${path}`)
    if (!found) continue
    if (body || headers['token'] !== undefined || query['token'] !== undefined)
      throw new Error('the exchange takes neither a token nor a body')
    return { status: 200, body: answer({ names: found.slice(1).map(decodeURIComponent), request, state }) }
  }
  return undefined
}

function coinNamed(name: string | undefined) {
  const coin = coins.find(({ coinType }) => coinType === name)
  if (!coin) throw new Error(`no coin ${name}`)
  return coin
}

function depositAddress(state: ExchangeState, account: string, coin: (typeof coins)[number]): string {
  if (!accountBy(state.chain.objects, account)) throw new Error(`no account ${account}`)
  return state.depositAddresses.open(coin.coinType, `partner ${account}`, amount => {
    const received = new Big(amount).times(coin.tradeRate).round(4, Big.roundDown)
    pay(state.chain, { from: coin.intermediateAccount, to: account, amount: [received.toNumber(), 'KVQ'] })
    const movement = { account, coin: coin.coinType, amount: String(amount), received: received.toFixed() }
    state.deposits.push({ ...movement, time: state.clock.now() })
  })
}

/** Newest first. `field` names the account in the query. */
function records<M extends Movement>(
  movements: readonly M[],
  field: string,
  request: ServiceRequest,
  amountOf: (movement: M) => string,
) {
  return movements
    .filter(({ account }) => account === request.query[field])
    .map(movement => gatewayRecord({ ...movement, amount: amountOf(movement) }, request))
    .reverse()
}
