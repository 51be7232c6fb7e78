import { CoinIcon } from '@domain/live/CoinIcon'
import { ServiceAmount } from '@domain/live/ServiceAmount'
import { replaceName } from '@domain/money/assetName'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useIsSending } from '@domain/transactions/useIsSending'
import { Button } from '@ui/Button'
import { ButtonLink } from '@ui/ButtonLink'
import { Head } from '@ui/Head'
import { Screen } from '@ui/Screen'
import { SkeletonRows } from '@ui/SkeletonRows'
import { useState } from 'react'
import styles from './GameWallet.module.css'
import { GameWalletAsset } from './GameWalletAsset'
import { useText } from './text'
import { useGameWallet } from './useGameWallet'

/** The user's wallet for other games, in RMC. */
export default function GameWallet() {
  const text = useText()
  const { data: wallet, outcome, loading, reload } = useGameWallet(3000)
  const isSending = useIsSending()
  const [isMoving, setMoving] = useState(false)
  const { name } = replaceName(wallet?.assetSymbol ?? '')
  return (
    <Screen flush>
      <Head>
        <p className={styles['type']}>
          <span>{text('webapp.gameWallet.title')}</span>
          {name && (
            <span>
              {text('webapp.account.flash.symbol')}: <strong>{name}</strong>
            </span>
          )}
        </p>
        <ServiceAmount size="hero" amount={loading ? undefined : (wallet?.balance ?? '--')} />
        <div className={`actions ${styles['actions']}`}>
          <Button look="primary" disabled={!wallet} busy={isSending} onClick={() => setMoving(true)}>
            {text('webapp.gameWallet.Transfer')}
          </Button>
          <ButtonLink to="/account/wallet-Game-financial-record">
            {text('webapp.account.flash.financialRecord')}
          </ButtonLink>
        </div>
      </Head>
      <h2 className={`heading ${styles['heading']}`}>{text('webapp.gameWallet.myWallet')}</h2>
      {loading && <SkeletonRows rows={1} />}
      {outcome && !wallet && <ReadAgain outcome={outcome} reload={reload} />}
      {wallet && (
        <ul>
          <li className="asset-row">
            <CoinIcon symbol={wallet.assetSymbol} />
            <div className="holding">
              <p className="name">
                {name} <span className="label">{text('account.qty')}</span>
              </p>
              <ServiceAmount amount={wallet.balance} />
            </div>
            <div className="ways">
              <Button look="soft" disabled>
                {text('webapp.account.flash.deposit')}
              </Button>
              <Button look="soft" disabled>
                {text('webapp.account.flash.withdraw')}
              </Button>
            </div>
          </li>
        </ul>
      )}
      {isMoving && wallet && (
        <GameWalletAsset
          wallet={wallet}
          onClose={() => {
            setMoving(false)
            reload()
          }}
        />
      )}
    </Screen>
  )
}
