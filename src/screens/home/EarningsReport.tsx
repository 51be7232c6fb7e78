import type { PlainKey } from '@core/i18n/keys'
import { reports } from '@core/i18n/texts/reports'
import { textsOf } from '@core/i18n/textsOf'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { Head } from '@ui/Head'
import { RecordTable } from '@ui/RecordTable'
import { Screen } from '@ui/Screen'
import styles from './EarningsReport.module.css'
import { ReadFigure } from './ReadFigure'
import type { Report } from './reportEndpoints'
import { usePublicRead } from './usePublicRead'

type Label = PlainKey<[typeof reports]>

interface EarningsReportProps<Row> {
  endpoint: Endpoint<Report<Row>>
  heading: Label
  /** Sentences that explain the report. */
  lines: readonly Label[]
  totals?: readonly Label[]
  title: Label
  columns: readonly Label[]
  /** Returns the cells of a row. All but the first are numbers. */
  cells(row: Row): readonly string[]
}

const { useText } = textsOf(reports)

/** What the platform earned on one day or on each day. */
export function EarningsReport<Row>(props: EarningsReportProps<Row>) {
  const { endpoint, heading, lines, totals = [], title, columns, cells } = props
  const text = useText()
  const read = usePublicRead(endpoint)
  const { data, outcome, loading, reload } = read
  return (
    <Screen flush>
      <Head className={styles['head']}>
        <h2 className="heading">{text(heading)}</h2>
        {lines.map(line => (
          <p key={line}>{text(line)}</p>
        ))}
        {totals.length > 0 && (
          <dl className="figure-box">
            {totals.map((label, index) => (
              <div key={label}>
                <dt>{text(label)}</dt>
                <dd className={`amount ${index === 0 ? 'hero' : 'large'}`}>
                  <ReadFigure read={read} value={({ totals }) => totals[index]} /> <small>{'BTC'}</small>
                </dd>
              </div>
            ))}
          </dl>
        )}
      </Head>
      <h2 className={`heading ${styles['title']}`}>{text(title)}</h2>
      <RecordTable
        heads={columns.map(column => text(column))}
        rows={loading ? undefined : (data?.rows.map(cells) ?? [])}
        isAmount={column => column > 0}
        empty={data ? undefined : <ReadAgain outcome={outcome} reload={reload} />}
      />
    </Screen>
  )
}
