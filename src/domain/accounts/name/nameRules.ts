import { ChainValidation } from '@chainlib/chain/ChainValidation'
import type { PlainKey } from '@core/i18n/keys'

export interface NameRules {
  readonly longest: number
  /** Only cheap names are registered for free. */
  isCheap(name: string): boolean
  /** Where nothing but free registration is left. */
  readonly premiumError: PlainKey
}

/** For accounts whose keys follow from a password. */
export const passwordNameRules: NameRules = {
  longest: 20,
  isCheap: name => /[0-9-]/.test(name) || !/[a-z]/.test(name),
  premiumError: 'account.name_input.premium_name_warning',
}

/** For accounts whose keys come from the local wallet. */
export const walletNameRules: NameRules = {
  longest: 63,
  isCheap: ChainValidation.is_cheap_name,
  premiumError: 'wallet_createErrMsg',
}

/** What of a typed text can be a name: in small letters, up to the first character that no name has. */
export function readName(text: string): string {
  return /[a-z0-9.-]+/.exec(text.toLowerCase())?.[0] ?? ''
}

/** The last word of a broken rule tells which one it is. */
const rules = ['longer', 'shorter', 'letter', 'dashes', 'row', 'digit'] as const

/** An empty name is no mistake yet. */
export function nameError(name: string, { longest }: NameRules): PlainKey | undefined {
  if (name === '') return undefined
  if (name.length > longest) return 'account.name_input.shorter'
  const broken = ChainValidation.is_account_name_error(name)?.replace(/\.$/, '')
  const rule = rules.find(word => broken?.endsWith(word))
  return rule && `account.name_input.${rule}`
}

export interface NewName {
  /** It can be registered. */
  readonly valid: boolean
  /** What forbids it, else what speaks against it. */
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
