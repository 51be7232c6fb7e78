import { apiConfig, productAssets } from '@core/config'
import { matching } from '@core/schema'
import { serviceAmountText } from '@domain/money/amountText'
import { PurchaseForm } from '@domain/products/PurchaseForm'
import { requireOnSale } from '@domain/products/requireOnSale'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { fundAccounts, useFundAccounts } from '@domain/products/useFundAccounts'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { requireTerms } from '@domain/transactions/requireTerms'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import { Navigate, useLocation } from 'react-router'
import * as v from 'valibot'
import {
  earningsOf,
  type FundProduct,
  fundProduct,
  fundProducts,
  minimumOf,
  payableAssets,
  payableBalance,
  returnText,
} from './fundProduct'
import { settleType } from './settleType'
import { useText } from './text'

const buyFund: Endpoint<unknown> = { path: apiConfig.FUND_BUY, data: v.unknown(), shownBy: fundAccounts }

/** Purchase of a fund product: the one in `location.state`, which the list of products sets. */
export default function FinancialMining({ account }: { account: string }) {
  const [product] = matching(fundProduct, useLocation().state)
  return product ? (
    <Purchase product={product} btsAccount={account} />
  ) : (
    <Navigate to="/home/novice/buyMining" replace />
  )
}

function Purchase({ product: chosen, btsAccount }: { product: FundProduct; btsAccount: string }) {
  const text = useText()
  const { data: offered } = useServiceRead(fundProducts)
  const product = offered?.find(({ id }) => id === chosen.id) ?? chosen
  const payer = useFundAccounts(btsAccount)
  const account = payer.data?.[0]
  const [chosenAsset, choose] = useState<string>()
  const [isEdited, setEdited] = useState(false)
  const assets = payableAssets(product, account, chosenAsset)
  const asset = chosenAsset ?? (account && assets[0])
  // A newer balance can change it until the first input, but not later, when a purchase has spent all of it.
  if (isEdited && asset !== chosenAsset) choose(asset)
  const balance = account && payableBalance(account, asset)
  const minimum = minimumOf(product, account, asset)
  const { term } = settleType(product.settleType)
  return (
    <Screen>
      <PurchaseForm
        title={text('webapp.home.newComer.buyMining')}
        payer={payer}
        payerLabel={text('webapp.home.newComer.investAccount')}
        terms={[
          {
            label: text('webapp.home.newComer.investEarn'),
            value: returnText(product),
          },
          { label: text('webapp.home.newComer.minLaunch'), value: <ServiceAmount {...minimum} /> },
          { label: text('webapp.home.newComer.investPeriod'), value: text(term) },
        ]}
        assets={assets}
        asset={asset}
        onAsset={choose}
        onEdit={() => setEdited(true)}
        balance={balance}
        placeholder={
          balance === undefined
            ? undefined
            : text('webapp.home.newComer.balance', { balance: serviceAmountText(balance) })
        }
        links={[
          { label: text('webapp.home.newComer.fundsAgreement'), to: '/riskTip' },
          { label: text('zorbFunds.assetsAgreement'), to: '/agreement' },
        ]}
        orders={{ label: text('webapp.home.newComer.btn5'), to: '/home/novice/miningOrder' }}
        endpoint={buyFund}
        beforeSending={async amount =>
          requireTerms(earningsOf(amount, product), earningsOf(amount, await requireOnSale(fundProducts, product.id)))
        }
        params={amount => ({ btsAccount, fundId: product.id, amount, assetSymbol: asset ?? productAssets.ZTK.symbol })}
      />
    </Screen>
  )
}
