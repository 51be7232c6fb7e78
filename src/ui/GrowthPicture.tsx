import styles from './GrowthPicture.module.css'

/** Tiles that rise to the right, for products that earn something. */
export function GrowthPicture() {
  return (
    <svg className={styles['growth']} viewBox="0 0 212.3 122.6" aria-hidden="true">
      <path fill="var(--tile-1)" d="M10.8,103.9h21.5l-10.8,18.6h-21.5zM34.8,103.9h21.5l-10.8,18.6h-21.5z" />
      <path
        fill="var(--tile-2)"
        d="M58.8,103.9h21.5l-10.8,18.6h-21.5zM70.8,83.1h21.5l-10.8,18.6h-21.5zM82.8,103.9h21.5l-10.8,18.6h-21.5zM94.8,83.1h21.5l-10.8,18.6h-21.5z"
      />
      <path
        fill="var(--tile-3)"
        d="M106.8,103.9h21.5l-10.8,18.6h-21.5zM118.8,83.1h21.5l-10.8,18.6h-21.5zM130.8,62.4h21.5l-10.8,18.6h-21.5zM142.8,41.6h21.5l-10.8,18.6h-21.5z"
      />
      <path
        fill="var(--tile-4)"
        d="M130.8,103.9h21.5l-10.8,18.6h-21.5zM142.8,83.1h21.5l-10.8,18.6h-21.5zM154.8,62.4h21.5l-10.8,18.6h-21.5zM166.8,41.6h21.5l-10.8,18.6h-21.5zM178.8,20.8h21.5l-10.8,18.6h-21.5zM190.8,0h21.5l-10.8,18.6h-21.5z"
      />
    </svg>
  )
}
