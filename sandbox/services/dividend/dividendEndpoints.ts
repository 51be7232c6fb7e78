import { languageOf } from '../../language.ts'
import { always, type Endpoints } from '../endpoint.ts'
import { zdv } from '../flash/FlashWallet.ts'
import { accountChange, accountRead } from '../products/endpoints.ts'
import { payToChain } from '../products/payOut.ts'
import { readAmount } from '../products/readAmount.ts'
import { bought } from '../products/texts.ts'
import { Refusal } from '../Refusal.ts'
import { products } from './Dividends.ts'
import { untilQuarterEnd } from './texts.ts'

export const dividendEndpoints: Endpoints = {
  'GET /api/zdvProduct/list': {
    form: 'plain',
    isOpen: always,
    answer: ({ request }) =>
      products.map(product => ({
        ...product,
        redeemMethod: '01',
        marketDescribe: untilQuarterEnd[languageOf(request)],
      })),
  },
  'POST /api/zdvOrder/order/buy': accountChange(
    'accountName',
    ({ account, fields }, { dividends }) => {
      if (fields.value('investType') !== 'ZDV') throw new Refusal('investType must be ZDV')
      dividends.buy(account, fields.value('prdId'), readAmount(fields.value('investValue')))
      return null
    },
    bought,
  ),
  'GET /api/zdvOrder/listNow': accountRead(({ account }, { dividends }) => dividends.listOf(account, false)),
  'GET /api/zdvOrder/listHistory': accountRead(({ account }, { dividends }) => dividends.listOf(account, true)),

  'POST /api/zdvProduct/withdraw': accountChange('accountName', (call, office) => {
    const { flashWallet: wallet } = office
    payToChain(call, office, { wallet, symbol: zdv, value: call.fields.value('investValue'), kind: { type: '05' } })
    return null
  }),
}
