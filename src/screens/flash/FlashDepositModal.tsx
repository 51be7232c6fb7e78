import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import { AddressPage } from '@domain/products/AddressPage'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { Navigate, useLocation } from 'react-router'
import * as v from 'valibot'
import { markup, useText } from './text'

const rechargeAddress: Endpoint<string> = {
  path: apiConfig.rechargeAddress,
  data: v.nullish(textual, ''),
  code1Only: true,
}

/** Deposit into the flash wallet: the address for coins of one asset. `location.state` is the asset's symbol. */
export default function FlashDepositModal() {
  const text = useText()
  const { state: symbol } = useLocation()
  if (typeof symbol !== 'string') return <Navigate to="/account/flashExchange" replace />
  return (
    <AddressPage
      endpoint={rechargeAddress}
      query={{ symbol }}
      explanation={<SafeHtml html={markup('webapp.account.flash.explanation1')} />}
      heading={text('webapp.account.flash.depositAddress')}
    />
  )
}
