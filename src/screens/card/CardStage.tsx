import { productAssets } from '@core/config'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { ButtonLink } from '@ui/ButtonLink'
import { Stage } from '@ui/Stage'
import { ArrowDownToLine, KeyRound, ReceiptText } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { Link } from 'react-router'
import { CardFace } from './CardFace'
import styles from './CardStage.module.css'
import { CreditDeposit } from './CreditDeposit'
import type { CardInfo, CardState } from './cardState'
import type { RememberedCard } from './rememberedCard'
import { type Label, useText } from './text'

const remarks: Partial<Record<CardState, Label>> = {
  checking: 'webapp.account.creditVerify.checking',
  refused: 'webapp.account.creditVerify.checkRefuse',
  making: 'webapp.account.creditVerify.BusinessCard',
  activating: 'webapp.account.creditVerify.InActivation',
}

interface CardStageProps {
  account: string
  state: CardState
  card: CardInfo | undefined
  /** Shown while the card loads. */
  remembered: RememberedCard
  /** Says what could not be loaded. */
  children?: ReactNode
}

/** The card of an accepted applicant, and the next step. */
export function CardStage({ account, state, card, remembered, children }: CardStageProps) {
  const text = useText()
  const [isPaying, setPaying] = useState(false)
  const isActive = state === 'active'
  // Laid out like an active card, which most are, so that nothing moves when it arrives.
  const isLoading = state === 'loading'
  const lastDigits = isLoading && remembered.lastDigits
  const remark = remarks[state]
  return (
    <Stage
      isWaiting={isLoading}
      tiles={
        (isActive || isLoading) && (
          <>
            <button type="button" onClick={() => setPaying(true)}>
              <ArrowDownToLine className="icon" />
              {text('webapp.account.creditVerify.upCoin')}
            </button>
            <Link to="/account/credit-bill-flow">
              <ReceiptText className="icon" />
              {text('webapp.account.creditVerify.billFlow')}
            </Link>
            <Link to="/account/credit-find-pwd">
              <KeyRound className="icon" />
              {text('webapp.account.creditVerify.findPwd')}
            </Link>
          </>
        )
      }
    >
      <CardFace picture={card ? (isActive ? card.cardImg : undefined) : remembered.picture} />
      <p className={styles['number']}>
        {text('webapp.account.creditVerify.cardNum')}{' '}
        <strong>{card?.cardNo || `×××× ×××× ×××× ${lastDigits || '××××'}`}</strong>
      </p>
      {remark && (
        <p className={styles['remark']} role="status">
          <strong>{text(remark)}</strong>
          {state === 'checking' && text('webapp.account.creditVerify.checkingTime')}
        </p>
      )}
      {state === 'activate' && (
        <ButtonLink look="primary" wide to="/account/credit-active">
          {text('webapp.account.creditVerify.activeCard')}
        </ButtonLink>
      )}
      {(isActive || isLoading) && (
        <div>
          <p className={styles['label']} role={isLoading ? 'status' : undefined}>
            {text(isLoading ? 'webapp.account.creditVerify.loading' : 'webapp.account.creditVerify.balance')}
          </p>
          <ServiceAmount
            size="hero"
            amount={isLoading ? undefined : card?.assetBalance || 0}
            asset={productAssets.ZTK.symbol}
          />
          {isActive && <CreditDeposit account={account} open={isPaying} onClose={() => setPaying(false)} />}
        </div>
      )}
      {children}
    </Stage>
  )
}
