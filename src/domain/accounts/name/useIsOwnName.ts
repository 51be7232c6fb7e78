import { useAccount } from '@domain/live/useChainObject'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { useMemo } from 'react'

/**
 * Whether the password opens the account of this name: an earlier registration whose answer was lost has taken effect then, and
 * the form does not call the name taken.
 */
export function useIsOwnName(name: string, password: string): boolean {
  const account = useAccount(name)
  return useMemo(() => !!account && password !== '' && matchKeys(account, password).size > 0, [account, password])
}
