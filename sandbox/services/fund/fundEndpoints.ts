/*
 * Maps the app's fund requests to the fund, its pledges and its wallet, and shapes the results as
 * the app reads them. The rules for purchases, redemptions and pledges are in the Fund and Pledges
 * classes, which refuse by throwing; here the fields are read and a fundAccountId is checked.
 * Order rows come from one function, so running orders, history and both pledge lists agree.
 * States and movement kinds are turned into codes and texts on the way out.
 */
import { languageOf } from '../../language.ts'
import { always, type Call, type Endpoints, type Office } from '../endpoint.ts'
import { accountChange, accountRead } from '../products/endpoints.ts'
import { pageOf } from '../products/pageOf.ts'
import { payToChain } from '../products/payOut.ts'
import { readAmount } from '../products/readAmount.ts'
import { bought } from '../products/texts.ts'
import { Refusal } from '../Refusal.ts'
import { serviceTime } from '../serviceTime.ts'
import { fundAccounts } from './fundAccounts.ts'
import { orderRow } from './orderRow.ts'
import type { Pledge } from './Pledges.ts'
import { products } from './seed.ts'
import { paidOut, underReview } from './texts.ts'

/** The codes of a pledge in the list of orders and in the list of pledges. */
const pledgeStatus: Readonly<Record<Pledge['state'], string>> = {
  applied: '01',
  pledged: '04',
  returning: '02',
  returned: '',
}
/**
 * The applied entry is there because the type asks for each state; the list that uses these codes
 * leaves such pledges out.
 */
const returnStatus: Readonly<Record<Pledge['state'], string>> = {
  applied: '',
  pledged: '',
  returning: '01',
  returned: '02',
}

export const fundEndpoints: Endpoints = {
  'GET /api/fund/account': accountRead(({ account }, office) => fundAccounts(account, office)),

  'POST /api/fund/withdrawApply': accountChange(undefined, (call, office) => {
    // Comes first, so that a wrong id is refused before any money moves.
    checkAccountId(call, office)
    const { wallet } = office.fund
    // The symbol is fixed: a withdrawal takes from the free asset, never from the locked ones.
    payToChain(call, office, { wallet, symbol: 'ZORB.ZTK', value: call.fields.value('amount'), kind: paidOut })
    return null
  }),

  'GET /api/fund/list': {
    form: 'plain',
    isOpen: always,
    // The answer leaves out the term in days and the sellFlag; the latter reaches the app with
    // each order.
    answer: () =>
      products.map(({ id, minShare, settleType, earnValue }) => ({
        id,
        minShare,
        assetName: 'ZORB.ZTK',
        settleType,
        earnValue,
      })),
  },

  'POST /api/fund/buy': accountChange(
    'btsAccount',
    ({ account, fields }, { fund }) => {
      // The amount is read before the purchase starts, so an empty one is refused as not above 0
      // without reaching the fund.
      fund.buy(account, fields.value('fundId'), fields.text('assetSymbol'), readAmount(fields.value('amount')))
      return null
    },
    bought,
  ),

  'GET /api/fund/order': accountRead(({ account }, { fund }) =>
    fund.ordersOf(account, false).map(order => orderRow(order, fund)),
  ),
  'GET /api/fund/orderHistory': accountRead(({ account }, { fund }) =>
    fund.ordersOf(account, true).map(order => orderRow(order, fund)),
  ),
  'GET /api/fund/sell': accountRead(({ account, fields }, { fund }) => {
    // Although this is a GET, it changes the order and the wallet. Repeating it is refused, as the
    // order is no longer running.
    fund.redeem(account, fields.text('buyId'))
    return null
  }),

  'GET /api/fund/fundPledge/list': accountRead(({ account, fields }, { fund, pledges }) => {
    const flag = fields.text('pledgeFlag')
    // Starts from the running orders, pledged or not, so one without a pledge gets a null id and
    // an empty status. An accepted pledge on a running order shows up under both flags, with a
    // code from a different table in each.
    if (flag === '01')
      return fund.ordersOf(account, false).map(order => {
        const pledge = pledges.of(order)
        return {
          ...orderRow(order, fund),
          pledgeId: pledge?.id ?? null,
          pledgeStatus: pledge ? pledgeStatus[pledge.state] : '',
        }
      })
    if (flag === '02')
      return pledges.acceptedOf(account).map(({ id, order, state }) => ({
        ...orderRow(order, fund),
        pledgeId: id,
        repaymnetStatus: returnStatus[state],
      }))
    throw new Refusal('pledgeFlag is 01 or 02')
  }),
  'POST /api/fund/pledge/apply': accountChange('btsAccount', ({ account, fields, request }, { pledges }) => {
    pledges.pledge(account, fields.text('orderNo'))
    return underReview[languageOf(request)]
  }),
  'POST /api/fund/pledge/repayment': accountChange('btsAccount', ({ account, fields, request }, { pledges }) => {
    // The app receives the pledge id as a number, while takeBack compares texts.
    pledges.takeBack(account, String(fields.value('fundPledgeId')))
    return underReview[languageOf(request)]
  }),

  'GET /api/fund/account/transList': accountRead((call, office) => {
    checkAccountId(call, office)
    const language = languageOf(call.request)
    // Amounts keep their sign here, so a purchase or a withdrawal is negative.
    const rows = office.fund.wallet.movementsOf(call.account).map(({ time, symbol, amount, kind }) => ({
      transDate: serviceTime(time),
      balance: amount.toNumber(),
      assetName: symbol,
      transTypeText: kind[language],
    }))
    return pageOf(rows, call.fields)
  }),
}

function checkAccountId({ account, fields }: Call, office: Office): void {
  // Only the first row counts, so the id of the debit card's account is refused, and so is any id
  // if the account has no rows.
  const [own] = fundAccounts(account, office)
  // Both sides are turned into text because the id may come as a number in a body or as text in a
  // query.
  if (!own || String(fields.value('fundAccountId')) !== String(own.id))
    throw new Refusal(`fundAccountId is not the fund account of ${account}`)
}
