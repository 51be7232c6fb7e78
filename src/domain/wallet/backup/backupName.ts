import { ChainConfig } from '@chainlib/ChainConfig'

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Returns "bts_default_20240305.bin", with the date in the phone's time zone. */
export function backupName(wallet: string, made = new Date()): string {
  const chain = ChainConfig.address_prefix.toLowerCase()
  const name = wallet.startsWith(chain) ? wallet : `${chain}_${wallet}`
  return `${name}_${made.getFullYear()}${twoDigits(made.getMonth() + 1)}${twoDigits(made.getDate())}.bin`
}
