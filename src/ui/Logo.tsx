import { tiles } from './tiles'

/** The logo, nearly without the space beside its tiles. The dark ones have the colour of the surrounding text. */
export function Logo() {
  return (
    <svg viewBox="4 0 86 100" aria-hidden="true">
      {tiles.map((tile, index) => (
        <path key={tile} d={tile} fill={index === 2 ? 'var(--accent)' : 'currentColor'} />
      ))}
    </svg>
  )
}
