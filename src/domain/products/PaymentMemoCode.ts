/** Names the product that a payment to the service account is for. Its memo is this code, or begins with it. */
export const PaymentMemoCode = {
  game: '11',
  flash: '12',
  fund: '13',
  gameWallet: '14',
  card: '15',
  dividend: '16',
} as const
