import { useText } from '@core/i18n/useText'
import { Fragment, type ReactElement } from 'react'
import styles from './SkeletonRows.module.css'

const looks = {
  coin: (
    <li className="asset-row">
      <span className="skeleton asset-icon" />
      <div className={styles['holding']}>
        <span className="skeleton" />
        <span className="skeleton" />
      </div>
    </li>
  ),
  record: <li className={`skeleton ${styles['record']}`} />,
}

interface SkeletonRowsProps {
  rows?: number
  /** One row: a look that lists share, or the `li` of a list with rows of its own. */
  row?: keyof typeof looks | ReactElement
}

/** Placeholder rows for a list that is loading. */
export function SkeletonRows({ rows = 7, row = 'coin' }: SkeletonRowsProps) {
  const text = useText()
  return (
    <div role="status" aria-label={text('app.loading')}>
      <ul aria-hidden="true">
        {Array.from({ length: rows }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: rows without content, which never move
          <Fragment key={index}>{typeof row === 'string' ? looks[row] : row}</Fragment>
        ))}
      </ul>
    </div>
  )
}
