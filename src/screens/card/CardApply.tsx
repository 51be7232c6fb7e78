import { apiConfig } from '@core/config'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { useFinalWrite } from '@domain/services/requests/useFinalWrite'
import { Button } from '@ui/Button'
import { Head } from '@ui/Head'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { Screen } from '@ui/Screen'
import { Banknote, Globe, Store } from 'lucide-react'
import * as v from 'valibot'
import styles from './CardApply.module.css'
import { CardFace } from './CardFace'
import { markup, useText } from './text'

/** Refuses accounts that have applied. */
const applicationCheck: Endpoint<unknown> = { path: apiConfig.checkHasCardCertify, data: v.unknown() }

interface CardApplyProps {
  account: string
  /** The user has applied, and the services have not decided yet. */
  isApplying: boolean
}

/** Introduces the card to users who have none. */
export function CardApply({ account, isApplying }: CardApplyProps) {
  const text = useText()
  const { send, busy } = useFinalWrite(applicationCheck, { call: FetchUtil.get, next: '/account/credit-verified' })
  return (
    <Screen flush>
      <Head className={styles['head']}>
        <CardFace />
      </Head>
      <div className={styles['apply']}>
        <p className={styles['uses']}>
          <Store className="icon" />
          <Globe className="icon" />
          <Banknote className="icon" />
        </p>
        <Button look="primary" wide disabled={isApplying} busy={busy} onClick={() => send({ btsAccount: account })}>
          {text(`webapp.account.creditVerify.${isApplying ? 'applying' : 'applyCard'}`)}
        </Button>
        <div className="notes">
          <SafeHtml html={markup('webapp.account.creditVerify.bottom1')} />
          <SafeHtml html={markup('webapp.account.creditVerify.bottom2')} />
        </div>
      </div>
    </Screen>
  )
}
