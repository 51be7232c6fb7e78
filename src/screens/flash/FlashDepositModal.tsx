import { apiConfig } from '@core/config'
import { replaceName } from '@domain/money/assetName'
import { AddressPage } from '@domain/products/AddressPage'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { Navigate, useLocation } from 'react-router'
import { markup, useText } from './text'

/** Deposit into the flash wallet: the address for coins of one asset. `location.state` is the asset's symbol. */
export default function FlashDepositModal() {
  const text = useText()
  const { state: symbol } = useLocation()
  if (typeof symbol !== 'string') return <Navigate to="/account/flashExchange" replace />
  return (
    <AddressPage
      path={apiConfig.rechargeAddress}
      query={{ symbol }}
      explanation={<SafeHtml html={markup('webapp.account.flash.explanation1', { coin: replaceName(symbol).name })} />}
      heading={text('webapp.account.flash.depositAddress')}
    />
  )
}
