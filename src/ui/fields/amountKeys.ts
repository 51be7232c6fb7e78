/** The keypad for an amount. Amounts have a point, and the keypad of a phone that writes "1,5" has none. */
export const amountKeys = (1.5).toLocaleString().includes('.') ? 'decimal' : 'text'
