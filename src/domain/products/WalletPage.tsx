import { ReadAgain } from '@domain/services/requests/ReadAgain'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { useIsSending } from '@domain/transactions/useIsSending'
import { Button } from '@ui/Button'
import { ButtonLink } from '@ui/ButtonLink'
import { GrowthPicture } from '@ui/GrowthPicture'
import { openMessage } from '@ui/messages/openMessage'
import { Stage } from '@ui/Stage'
import type { LucideIcon } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { Link } from 'react-router'
import { Outdated } from './Outdated'
import { ServiceAmount } from './ServiceAmount'
import { useText } from './text'
import styles from './WalletPage.module.css'

interface PageLink {
  readonly to: string
  readonly label: string
}

/** Props of a dialog that moves money into the wallet or out of it. */
export interface WalletDialogProps<Wallet> {
  wallet: Wallet
  /** The read that has returned `wallet`. */
  read: ServiceRead<unknown>
  open: boolean
  onClose(): void
}

interface DialogButton<Wallet> {
  readonly label: string
  dialog(props: WalletDialogProps<Wallet>): ReactNode
}

interface WalletPageProps<Wallet> {
  /** Its first entry is the wallet. */
  read: ServiceRead<readonly Wallet[]>
  label: string
  /** Its amount is undefined while it is loading. Without it no balance shows. */
  balance: { readonly amount: number | null | undefined; readonly asset: string } | undefined
  /** Shown below the balance. */
  details?: ReactNode
  deposit: DialogButton<Wallet>
  withdrawal: DialogButton<Wallet>
  /** The main action, if it is not the deposit. */
  main?: PageLink
  tiles: readonly (PageLink & { readonly Icon: LucideIcon })[]
}

/** The page of a product wallet: its balance, deposit and withdrawal, and links to the product's other pages. */
export function WalletPage<Wallet>(props: WalletPageProps<Wallet>) {
  const { read, label, balance, details, deposit, withdrawal, main, tiles } = props
  const { data, loading, outcome, reload } = read
  const text = useText()
  const isSending = useIsSending()
  const [dialog, setDialog] = useState<'deposit' | 'withdrawal'>()
  const wallet = data?.[0]
  const isUnknown = !data && !loading
  const open = (name: typeof dialog) => {
    if (data && !wallet) openMessage(text('webapp.home.newComer.nothing2'))
    else setDialog(name)
  }
  const onClose = () => {
    setDialog(undefined)
    reload()
  }
  return (
    <Stage
      tiles={tiles.map(({ to, label, Icon }) => (
        <Link key={to} to={to}>
          <Icon className="icon" />
          {label}
        </Link>
      ))}
    >
      <GrowthPicture />
      <div>
        <p className={styles['label']}>{label}</p>
        {isUnknown ? (
          <ReadAgain outcome={outcome} reload={reload} />
        ) : (
          balance && <ServiceAmount size="hero" {...balance} />
        )}
        {details}
        <Outdated {...read} />
      </div>
      <div className={styles['actions']}>
        <div className="actions even">
          <Button
            look={main ? undefined : 'primary'}
            disabled={isUnknown}
            busy={isSending}
            onClick={() => open('deposit')}
          >
            {deposit.label}
          </Button>
          <Button disabled={isUnknown} onClick={() => open('withdrawal')}>
            {withdrawal.label}
          </Button>
        </div>
        {main && (
          <ButtonLink wide look="primary" to={main.to}>
            {main.label}
          </ButtonLink>
        )}
      </div>
      {wallet && deposit.dialog({ wallet, read, open: dialog === 'deposit', onClose })}
      {wallet && withdrawal.dialog({ wallet, read, open: dialog === 'withdrawal', onClose })}
    </Stage>
  )
}
