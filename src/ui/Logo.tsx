import { tiles } from './tiles'

/** The logo. Its dark tiles have the colour of the surrounding text. */
export function Logo() {
  return (
    <svg viewBox="0 0 94 100" aria-hidden="true">
      {tiles.map((tile, index) => (
        <path key={tile} d={tile} fill={index === 2 ? 'var(--accent)' : 'currentColor'} />
      ))}
    </svg>
  )
}
