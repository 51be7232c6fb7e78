import { apiConfig } from '@core/config'
import { matching } from '@core/schema'
import { serviceAmountText } from '@domain/money/amountText'
import { PurchaseForm } from '@domain/products/PurchaseForm'
import { requireOnSale } from '@domain/products/requireOnSale'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { Screen } from '@ui/Screen'
import { Navigate, useLocation } from 'react-router'
import * as v from 'valibot'
import { useText } from '../text'
import { balanceList, useFlashBalances } from '../useFlashBalances'
import { type DividendProduct, dividendProduct, dividendProducts, isOnSale } from './dividendProduct'
import { earningsName } from './earningsName'

const purchases: Endpoint<unknown> = { path: apiConfig.buyZDV, data: v.unknown(), shownBy: balanceList }

/** Purchase of a dividend product: the one in `location.state`, which the list of products sets. */
export default function BuyDividendConfirm({ account }: { account: string }) {
  const [product] = matching(dividendProduct, useLocation().state)
  return product ? <Purchase product={product} accountName={account} /> : <Navigate to="/account/buyDividend" replace />
}

function Purchase({ product, accountName }: { product: DividendProduct; accountName: string }) {
  const text = useText()
  const payer = useFlashBalances(accountName)
  const wallet = payer.data?.[0]

  return (
    <Screen>
      <PurchaseForm
        title={text('webapp.zdvDividend.buyDividend')}
        payer={payer}
        payerLabel={text('webapp.zdvDividend.dividendAccount')}
        terms={[
          { label: text('webapp.home.newComer.investEarn'), value: earningsName(product.earningsType) },
          {
            label: text('webapp.home.newComer.minLaunch'),
            value: (
              <>
                <ServiceAmount amount={product.buyMinAmount} asset="ZDV" /> {text('zorbFunds.start')}
              </>
            ),
          },
          { label: text('webapp.home.newComer.investPeriod'), value: product.marketDescribe },
        ]}
        assets={['ZDV']}
        asset="ZDV"
        onAsset={() => {}}
        balance={wallet?.balance}
        placeholder={wallet && serviceAmountText(wallet.balance)}
        links={[
          { label: text('webapp.zdvDividend.fundsAgreement'), to: '/account/zdvRiskTip' },
          { label: text('zorbFunds.assetsAgreement'), to: '/account/zdvAgreement' },
        ]}
        orders={{ label: text('webapp.zdvDividend.myOrder'), to: '/account/zdvOrder' }}
        endpoint={purchases}
        beforeSending={async () => {
          await requireOnSale(dividendProducts, product.id, isOnSale)
        }}
        params={investValue => ({ accountName, prdId: product.id, investValue, investType: 'ZDV' })}
      />
    </Screen>
  )
}
