import { AssetRow } from '@domain/live/AssetRow'
import { replaceName } from '@domain/money/assetName'
import { Outdated } from '@domain/products/Outdated'
import { ServiceAmount } from '@domain/products/ServiceAmount'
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

const REFRESH_MS = 3_000

/** The user's wallet for other games, in RMC. */
export default function GameWallet() {
  const text = useText()
  const read = useGameWallet(REFRESH_MS)
  const { data: wallet, outcome, loading, reload } = read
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
        <Outdated {...read} />
        <div className={`actions even ${styles['actions']}`}>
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
          <AssetRow
            symbol={wallet.assetSymbol}
            label={text('account.qty')}
            buttons={[
              { label: text('webapp.account.flash.deposit') },
              { label: text('webapp.account.flash.withdraw') },
            ]}
          >
            <ServiceAmount amount={wallet.balance} />
          </AssetRow>
        </ul>
      )}
      {isMoving && wallet && (
        <GameWalletAsset
          {...{ wallet, read }}
          onClose={() => {
            setMoving(false)
            reload()
          }}
        />
      )}
    </Screen>
  )
}
