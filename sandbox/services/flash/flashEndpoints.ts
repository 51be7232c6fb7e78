/*
 * Answers the app's requests to the flash exchange: balances, swap periods, deposit addresses,
 * withdrawals and bills. The answers are built from the call's account and fields and from the
 * office's services, chiefly the flash wallet and the swap periods. Two requests lead to movements
 * in that wallet: a deposit address credits it through a callback, and a withdrawal pays ZDV out
 * of it. Swaps are not made here; they show up as balances and bill rows.
 */
import Big from 'big.js'
import { seedAsset } from '../../chain/seedAmounts.ts'
import { addressOf } from '../../desk/addresses.ts'
import type { Call, Endpoint, Endpoints, Office } from '../endpoint.ts'
import { coinOf } from '../gateway/tradePairs.ts'
import { accountChange } from '../products/endpoints.ts'
import { pageOf } from '../products/pageOf.ts'
import { payToAddress } from '../products/payOut.ts'
import { serviceTime } from '../serviceTime.ts'
import { zdv } from './FlashWallet.ts'
import type { SwapPeriods } from './SwapPeriods.ts'

/**
 * Both the limits shown to the app and those applied to a withdrawal come from this object, so
 * they cannot drift apart. The fee is a share of the amount, not a fixed sum.
 */
const limits = { minimum: 50, fee: 0.005 }

/** The app's dividend pages also send `btsAccount`, the flash exchange does not. */
function read(answer: (call: Call, office: Office) => unknown): Endpoint {
  return { form: 'plain', answer }
}

function period(which: Parameters<SwapPeriods['infoOf']>[1]): Endpoint {
  return read(({ fields }, { swapPeriods }) => swapPeriods.infoOf(fields.text('symbol'), which))
}

export const flashEndpoints: Endpoints = {
  'GET /api/thunderTransform/balanceList': read(({ account }, { flashWallet, dividends }) =>
    flashWallet.assetsOf(account).map(assetSymbol => ({
      btsAccount: account,
      assetSymbol,
      balance: flashWallet.balanceOf(account, assetSymbol).toNumber(),
      lockBalance: assetSymbol === zdv ? dividends.investedBy(account).toNumber() : 0,
    })),
  ),
  'GET /api/thunderTransform/assetSwapsList': read((_, { swapPeriods }) =>
    swapPeriods.assets(false).map(assetSwaps => ({ assetSwaps })),
  ),
  'GET /api/thunderTransform/currentAssetList': read((_, { swapPeriods }) =>
    swapPeriods.assets(true).map(assetSwaps => ({ assetSwaps })),
  ),
  'GET /api/thunderTransform/currentPeriodsInfo': period('running'),
  'GET /api/thunderTransform/lastTermPeriodsInfo': period('last'),

  'GET /api/thunderTransform/rechargeAddress': read(({ account, fields }, { depositAddresses, flashWallet }) => {
    const symbol = fields.text('symbol')
    const coin = coinOf(symbol)
    // The callback ties the address to one account and one asset: whatever amount it is called
    // with is credited to the symbol asked for here.
    return depositAddresses.open(coin, `flash ${account}`, amount =>
      flashWallet.move(account, symbol, new Big(amount), { type: '01', payAddress: addressOf(coin, 'a friend') }),
    )
  }),
  'GET /api/thunderTransform/withdrawLimit': read(({ fields }) => {
    // The result is not used, and a symbol that gets past this call has the same limits as the
    // others.
    seedAsset(fields.text('symbol'))
    return { withdrawLimit: limits.minimum, withdrawFree: limits.fee }
  }),
  'POST /api/thunderTransform/withdraw': accountChange(undefined, (call, office) => {
    const kind = (payeeAddress: string) => ({ type: '02', payeeAddress }) as const
    payToAddress(call, office, { wallet: office.flashWallet, symbol: zdv, limits, kind })
    return null
  }),

  'GET /api/thunderTransform/accountBill': read(({ account, fields }, { flashWallet }) => {
    // The presence of the field picks the bill, not its value; the rows belong to the account of
    // the call in both cases.
    const bill = fields.has('btsAccount') ? flashWallet.dividendBill(account) : flashWallet.flashBill(account)
    // The sign is dropped, so the app can tell the direction only from the type in the kind, such
    // as 01 for a deposit and 02 for a withdrawal.
    const rows = bill.map(({ time, symbol, amount, kind }) => ({
      logTime: serviceTime(time),
      symbol,
      changeAmount: amount.abs().toNumber(),
      ...kind,
    }))
    return pageOf(rows, fields, 'pageNumber')
  }),
}
