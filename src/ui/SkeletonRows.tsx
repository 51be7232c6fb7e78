import styles from './SkeletonRows.module.css'

/** Placeholder rows for a list of coins that is loading. */
export function SkeletonRows({ rows = 7 }: { rows?: number }) {
  return (
    <ul aria-hidden="true">
      {Array.from({ length: rows }, (_, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: rows without content, which never move
        <li key={row} className="asset-row">
          <span className="skeleton asset-icon" />
          <div className={styles['holding']}>
            <span className="skeleton" />
            <span className="skeleton" />
          </div>
        </li>
      ))}
    </ul>
  )
}
