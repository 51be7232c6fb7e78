import { parseObjectId } from '../serializer/parseObjectId'

const segmentRules: readonly (readonly [broken: (segment: string) => boolean, ending: string])[] = [
  [segment => !/^[a-z]/.test(segment), 'start with a letter.'],
  [segment => /[^a-z0-9-]/.test(segment), 'have only letters, digits, or dashes.'],
  [segment => segment.includes('--'), 'have only one dash in a row.'],
  [segment => !/[a-z0-9]$/.test(segment), 'end with a letter or digit.'],
  [segment => segment.length < 3, 'be longer'],
]

const symbolRules: readonly (readonly [broken: (symbol: string) => boolean, ending: string])[] = [
  [symbol => symbol.split('.').length > 2, 'have only one dot.'],
  [symbol => symbol.length < 3, 'be longer.'],
  [symbol => symbol.length > 16, 'be shorter.'],
  [symbol => !/^[A-Z]/.test(symbol), 'start with a letter'],
  [symbol => !/[A-Z0-9]$/.test(symbol), 'end with a letter or number'],
  [symbol => /[^A-Z0-9.]/.test(symbol), 'contain only letters numbers and perhaps a dot.'],
]

/** For `is_account_name`: old accounts have names of one or two characters. */
export const ALLOW_TOO_SHORT = true

/** Checks of user input and arguments. Those that end in "error" return a message, or undefined for a valid text. */
export const ChainValidation = {
  is_empty(value: unknown): boolean {
    if (value === undefined || value === null || value === '') return true
    return typeof value === 'object' && 'length' in value && value.length === 0
  },

  is_empty_user_input(value: unknown): boolean {
    return ChainValidation.is_empty(value) || String(value).trim() === ''
  },

  required<T>(value: T, field_name = ''): NonNullable<T> {
    if (value === undefined || value === null || ChainValidation.is_empty(value)) {
      throw new Error(`value required for ${field_name}: ${value}`)
    }
    return value
  },

  is_object_id(value: unknown): value is string {
    return typeof value === 'string' && parseObjectId(value) !== undefined
  },

  /** Accepts segments of one or two characters, unlike `is_account_name_error`: old accounts have such names. */
  is_account_name(value: string | null | undefined, allow_too_short = false): boolean {
    if (!value || value.length > 63 || (value.length < 3 && !allow_too_short)) return false
    return value.split('.').every(segment => /^[a-z](-?[a-z0-9])*$/.test(segment))
  },

  is_account_name_error(value: string | null | undefined, allow_too_short = false): string | undefined {
    const whole = 'Account name should '
    if (!value) return `${whole}not be empty.`
    if (value.length < 3 && !allow_too_short) return `${whole}be longer.`
    if (value.length > 63) return `${whole}be shorter.`
    const prefix = value.includes('.') ? 'Each account segment should ' : whole
    for (const segment of value.split('.')) {
      const rule = segmentRules.find(([broken]) => broken(segment))
      if (rule) return prefix + rule[1]
    }
    return undefined
  },

  /** Whether the name contains a digit or a dash, or no vowel. Registering other names costs a premium. */
  is_cheap_name(account_name: string): boolean {
    return /[0-9-]/.test(account_name) || !/[aeiouy]/.test(account_name)
  },

  is_valid_symbol_error(value: string | null | undefined): string | undefined {
    const prefix = 'Asset name should '
    if (!value) return `${prefix}not be empty.`
    const rule = symbolRules.find(([broken]) => broken(value))
    return rule && prefix + rule[1]
  },
}
