/** A person with a document in the hand. */
export function HeldDocument() {
  return (
    <svg viewBox="0 0 96 60" aria-hidden="true">
      <rect width="96" height="60" rx="6" fill="var(--tile-1)" />
      <circle cx="34" cy="20" r="9" fill="var(--tile-3)" />
      <path fill="var(--tile-3)" d="M14 60c0-16 8-26 20-26s20 10 20 26z" />
      <rect x="44" y="28" width="38" height="25" rx="3" fill="var(--ground)" stroke="var(--tile-4)" strokeWidth="2.5" />
      <rect x="49" y="34" width="9" height="13" rx="1.5" fill="var(--tile-2)" />
      <path stroke="var(--tile-2)" strokeWidth="3" strokeLinecap="round" d="M63 37h13M63 44h9" />
    </svg>
  )
}

/** The side of a document with the portrait. */
export function DocumentFront() {
  return (
    <svg viewBox="0 0 96 60" aria-hidden="true">
      <rect width="96" height="60" rx="6" fill="var(--tile-1)" />
      <rect x="10" y="14" width="24" height="32" rx="3" fill="var(--tile-3)" />
      <circle cx="22" cy="25" r="5.5" fill="var(--ground)" />
      <path fill="var(--ground)" d="M12.5 46a9.5 11 0 0 1 19 0z" />
      <path stroke="var(--tile-3)" strokeWidth="4" strokeLinecap="round" d="M44 18h38M44 29h30M44 40h34" />
    </svg>
  )
}

export function DocumentBack() {
  return (
    <svg viewBox="0 0 96 60" aria-hidden="true">
      <rect width="96" height="60" rx="6" fill="var(--tile-1)" />
      <path
        fill="var(--tile-3)"
        d="M17,15h8.1l-4,7h-8.1zM26,15h8.1l-4,7h-8.1zM21.5,22.8h8.1l-4,7h-8.1zM17,30.6h8.1l-4,7h-8.1zM26,30.6h8.1l-4,7h-8.1z"
      />
      <path stroke="var(--tile-3)" strokeWidth="4" strokeLinecap="round" d="M48 22h34M48 33h26M14 48h68" />
    </svg>
  )
}
