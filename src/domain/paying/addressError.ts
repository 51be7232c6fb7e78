import { text } from '@domain/transactions/text'

/**
 * Returns why a text cannot be an address outside the chain, whichever coin it is for. Pasted ones may end with a blank, which does not
 * show, or contain a letter of another script, which can look the same.
 */
export function addressError(address: string): string | undefined {
  if (/\s/.test(address)) return text('transfer.address_blank')
  const [letter] = /[^!-~]/u.exec(address) ?? []
  return letter && text('transaction.address_letter', { letter })
}
