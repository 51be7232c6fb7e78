/** The five tiles of the logo in a view box of 94 × 100, row by row; the third is the accent. */
export const tiles = [
  'M20.9,4.8h32.3l-16.1,28h-32.3z',
  'M56.9,4.8h32.3l-16.1,28h-32.3z',
  'M38.9,36h32.3l-16.1,27.9h-32.3z',
  'M20.9,67.2h32.3l-16.1,27.9h-32.3z',
  'M56.9,67.2h32.3l-16.1,27.9h-32.3z',
] as const
