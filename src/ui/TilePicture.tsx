/** A tile, and how far its lower edge lies to the left of the upper one. */
const tile = { width: 21.5, height: 18.6, lean: 10.8 }
/** Distance from one tile to the next: the tile and the joint. */
const pitch = { width: 24, height: 20.8, lean: 12 }

interface TilePictureProps {
  /** Rows from top to bottom, one character for each tile: "1" to "4" are shades from faint to full, " " is a gap. */
  rows: readonly string[]
  className?: string | undefined
}

/** A picture made of the logo's tiles. Each row begins a little further left than the one above. */
export function TilePicture({ rows, className }: TilePictureProps) {
  const tiles = rows.flatMap((signs, row) =>
    [...signs].flatMap((shade, column) =>
      shade === ' ' ? [] : { shade, x: column * pitch.width - row * pitch.lean, y: row * pitch.height },
    ),
  )
  const left = Math.min(...tiles.map(({ x }) => x)) - tile.lean
  const right = Math.max(...tiles.map(({ x }) => x)) + tile.width
  const height = (rows.length - 1) * pitch.height + tile.height
  return (
    <svg className={className} viewBox={`${left} 0 ${right - left} ${height}`} overflow="visible" aria-hidden="true">
      {tiles.map(({ shade, x, y }) => (
        <path
          key={`${x} ${y}`}
          fill={`var(--tile-${shade})`}
          d={`M${x} ${y}h${tile.width}l${-tile.lean} ${tile.height}h${-tile.width}z`}
        />
      ))}
    </svg>
  )
}
