import { ChainValidation } from '@chainlib/chain/ChainValidation'
import type { PlainKey } from '@core/i18n/keys'
import { visibleText } from '@core/visibleText'

export interface NameRules {
  readonly longest: number
  /** Whether the name can be registered for free. */
  isCheap(name: string): boolean
  /** The error for other names where only free ones can be registered. */
  readonly premiumError: PlainKey
}

/** Rules for accounts whose keys follow from a password. */
export const passwordNameRules: NameRules = {
  longest: 20,
  isCheap: name => /[0-9-]/.test(name) || !/[a-z]/.test(name),
  premiumError: 'account.name_input.premium_name_warning',
}

/** Rules for accounts whose keys come from the local wallet. */
export const walletNameRules: NameRules = {
  longest: 63,
  isCheap: ChainValidation.is_cheap_name,
  premiumError: 'wallet_createErrMsg',
}

/** Chinese keyboards put an apostrophe or a narrow space between the syllables that they compose. */
const lettersOf = (text: string) =>
  visibleText(text)
    .replace(/['\u2006]/g, '')
    .toLowerCase()

/**
 * Returns the part of a typed text that can be a name: in lower case, up to the first character that names do not have.
 */
export function readName(text: string): string {
  return /[a-z0-9.-]+/.exec(lettersOf(text))?.[0] ?? ''
}

/** Whether `readName` leaves out more than blanks at the ends. */
export function hasOtherLetters(text: string): boolean {
  return lettersOf(text).trim() !== readName(text)
}

/** The last word of an error of `is_account_name_error` identifies the rule. */
const rules = ['longer', 'shorter', 'letter', 'dashes', 'row', 'digit'] as const

/** Returns the rule that the name breaks. An empty name breaks none. */
export function nameError(name: string, { longest }: NameRules): PlainKey | undefined {
  if (name === '') return undefined
  if (name.length > longest) return 'account.name_input.shorter'
  const broken = ChainValidation.is_account_name_error(name)?.replace(/\.$/, '')
  const rule = rules.find(word => broken?.endsWith(word))
  return rule && `account.name_input.${rule}`
}

/** Returns a name like a premium one that can be registered for free; undefined for all other names. */
export function freeNameLike(name: string, rules: NameRules, taken: readonly string[]): string | undefined {
  if (name === '' || rules.isCheap(name) || nameError(name, rules)) return undefined
  const free = [1, 2, 3, 4, 5, 6, 7, 8, 9].map(digit => `${name}-${digit}`).find(other => !taken.includes(other))
  return free && !nameError(free, rules) ? free : undefined
}

export interface NewName {
  /** Whether the name can be registered. */
  readonly valid: boolean
  /** The error, or else a warning. */
  readonly remark: PlainKey | undefined
}

export function judgeNewName(
  name: string,
  rules: NameRules,
  { cheapOnly, isTaken }: { readonly cheapOnly: boolean; readonly isTaken: boolean },
): NewName {
  const isPremium = name !== '' && !rules.isCheap(name)
  const error =
    nameError(name, rules) ??
    (isPremium && cheapOnly ? rules.premiumError : undefined) ??
    (isTaken ? 'wallet_nameExist' : undefined)
  return { valid: name !== '' && !error, remark: error ?? (isPremium ? 'wallet_createErrMsg2' : undefined) }
}
