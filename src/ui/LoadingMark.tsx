import { tiles } from './tiles'

/** Only a picture. `TextLoading` says it, too. */
export function LoadingMark() {
  return (
    <svg className="loading-mark" viewBox="0 0 94 100" aria-hidden="true">
      {tiles.map(tile => (
        <path key={tile} d={tile} />
      ))}
    </svg>
  )
}
