import { apiConfig } from '@core/config'
import { AddressPage } from '@domain/products/AddressPage'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { markup, useText } from './text'

/** Deposit into the game wallet: the address for coins from outside the chain. */
export default function GameWalletDepositModal() {
  const text = useText()
  return (
    <AddressPage
      path={apiConfig.rmcRechargeAddress}
      explanation={<SafeHtml html={markup('webapp.gameWallet.explanation1')} />}
      heading={text('webapp.gameWallet.depositAddress')}
    />
  )
}
