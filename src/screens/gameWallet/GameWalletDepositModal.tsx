import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import { AddressPage } from '@domain/products/AddressPage'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { SafeHtml } from '@ui/messages/SafeHtml'
import * as v from 'valibot'
import { markup, useText } from './text'

const rechargeAddress: Endpoint<string> = {
  path: apiConfig.rmcRechargeAddress,
  data: v.nullish(textual, ''),
  code1Only: true,
}

/** Deposit into the game wallet: the address for coins from outside the chain. */
export default function GameWalletDepositModal() {
  const text = useText()
  return (
    <AddressPage
      endpoint={rechargeAddress}
      explanation={<SafeHtml html={markup('webapp.gameWallet.explanation1')} />}
      heading={text('webapp.gameWallet.depositAddress')}
    />
  )
}
