/** The two guesses of the price game. */
export function UpAndDown() {
  return (
    <svg viewBox="4 4 152 56" aria-hidden="true">
      <path fill="var(--guess-up)" d="M36 4h56l-32 56h-56z" />
      <path fill="var(--guess-down)" d="M100 4h56l-32 56h-56z" />
      <path
        fill="none"
        stroke="var(--on-price)"
        strokeWidth="4.5"
        strokeLinecap="round"
        strokeLinejoin="round"
        d="M48 44V21M37 32l11-11 11 11M112 21v23M101 33l11 11 11-11"
      />
    </svg>
  )
}

/** Tiles that grow out of a corner. */
export function GrowingTiles() {
  return (
    <svg viewBox="0 0 200.3 101.8" aria-hidden="true">
      <path
        fill="var(--tile-2)"
        d="M10.8,83.1h21.5l-10.8,18.6h-21.5zM34.8,83.1h21.5l-10.8,18.6h-21.5zM58.8,83.1h21.5l-10.8,18.6h-21.5zM82.8,83.1h21.5l-10.8,18.6h-21.5zM70.8,62.4h21.5l-10.8,18.6h-21.5z"
      />
      <path
        fill="var(--tile-3)"
        d="M94.8,62.4h21.5l-10.8,18.6h-21.5zM106.8,83.1h21.5l-10.8,18.6h-21.5zM106.8,41.6h21.5l-10.8,18.6h-21.5zM130.8,83.1h21.5l-10.8,18.6h-21.5z"
      />
      <path
        fill="var(--tile-4)"
        d="M118.8,62.4h21.5l-10.8,18.6h-21.5zM130.8,41.6h21.5l-10.8,18.6h-21.5zM142.8,20.8h21.5l-10.8,18.6h-21.5zM142.8,62.4h21.5l-10.8,18.6h-21.5zM154.8,41.6h21.5l-10.8,18.6h-21.5zM166.8,20.8h21.5l-10.8,18.6h-21.5zM178.8,0h21.5l-10.8,18.6h-21.5zM154.8,83.1h21.5l-10.8,18.6h-21.5zM166.8,62.4h21.5l-10.8,18.6h-21.5z"
      />
    </svg>
  )
}
