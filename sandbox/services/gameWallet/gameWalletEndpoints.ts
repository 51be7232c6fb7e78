import Big from 'big.js'
import type { Endpoints } from '../endpoint.ts'
import { accountChange } from '../products/endpoints.ts'
import { pageOf } from '../products/pageOf.ts'
import { payToAddress, payToChain } from '../products/payOut.ts'
import { Refusal } from '../Refusal.ts'
import { serviceTime } from '../serviceTime.ts'
import { limits, rmc } from './GameWallet.ts'
import { noTransfers } from './texts.ts'

/** These requests name their account only in the header. */
export const gameWalletEndpoints: Endpoints = {
  'GET /api/rmc/balance': {
    form: 'plain',
    answer: ({ account }, { gameWallet: { wallet, transferStatus } }) => ({
      assetSymbol: rmc,
      balance: wallet.balanceOf(account, rmc).toNumber(),
      transferStatus,
    }),
  },
  'POST /api/rmc/fetch': accountChange(undefined, (call, office) => {
    const { wallet, transferStatus } = office.gameWallet
    if (['03', '04'].includes(transferStatus)) throw new Refusal(noTransfers)
    const kind = { transType: 2, type: 2 } as const
    payToChain(call, office, { wallet, symbol: rmc, value: call.fields.value('amount'), kind })
    return null
  }),

  'GET /api/rmc/rechargeAddress': {
    form: 'plain',
    answer: ({ account }, { depositAddresses, gameWallet }) =>
      depositAddresses.open('RMC', `game wallet ${account}`, amount =>
        gameWallet.wallet.move(account, rmc, new Big(amount), { transType: 23, type: 1 }),
      ),
  },
  'GET /api/rmc/limit': {
    form: 'plain',
    answer: () => ({ withdrawMinAmount: limits.minimum, gateFee: limits.fee, gateFeeType: 1 }),
  },
  'POST /api/rmc/withdraw': accountChange(undefined, (call, office) => {
    const kind = (toAddress: string) => ({ transType: 23, type: 2, toAddress }) as const
    payToAddress(call, office, { wallet: office.gameWallet.wallet, symbol: rmc, limits, kind })
    return null
  }),

  'GET /api/rmc/pageHistory': {
    form: 'plain',
    answer({ account, fields }, { gameWallet }) {
      const rows = gameWallet.wallet.movementsOf(account).map(({ time, amount, kind }) => ({
        transDate: serviceTime(time),
        balance: amount.abs().toNumber(),
        ...kind,
      }))
      return pageOf(rows, fields, 'pageNumber')
    },
  },
}
