/** The two guesses of the price game. */
export function UpAndDown() {
  return (
    <svg viewBox="4 4 152 56" overflow="visible" aria-hidden="true">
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
