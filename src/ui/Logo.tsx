import { tiles } from './tiles'

/** Ink takes the colour of the text around it. */
export function Logo() {
  return (
    <svg viewBox="0 0 94 100" aria-hidden="true">
      {tiles.map((tile, index) => (
        <path key={tile} d={tile} fill={index === 2 ? 'var(--accent)' : 'currentColor'} />
      ))}
    </svg>
  )
}
