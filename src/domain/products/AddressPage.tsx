import type { Query } from '@core/http'
import { flash } from '@core/i18n/texts/flash'
import { textsOf } from '@core/i18n/textsOf'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { AddressCard } from '@ui/AddressCard'
import { Screen } from '@ui/Screen'
import { TextLoading } from '@ui/TextLoading'
import { type ReactNode, useId } from 'react'
import styles from './AddressPage.module.css'

const { useText } = textsOf(flash)

interface AddressPageProps {
  endpoint: Endpoint<string>
  query?: Query
  explanation: ReactNode
  heading: string
}

/** The address that coins from outside the chain are sent to. They are credited to a product wallet. */
export function AddressPage({ endpoint, query, explanation, heading }: AddressPageProps) {
  const text = useText()
  const { data, loading, outcome, reload } = useServiceRead(endpoint, query, { reader: useId() })
  return (
    <Screen className={styles['page']}>
      <div className="notes">{explanation}</div>
      <h2 className="heading">{heading}</h2>
      {loading ? (
        <TextLoading />
      ) : data === undefined ? (
        <ReadAgain outcome={outcome} reload={reload} />
      ) : (
        <AddressCard label={heading} address={data} missing={<p>{text('webapp.account.flash.tip4s')}</p>} />
      )}
    </Screen>
  )
}
