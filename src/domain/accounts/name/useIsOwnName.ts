import { useAccount } from '@domain/live/useChainObject'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { useMemo } from 'react'

/**
 * Whether the password opens the account of this name. Then a registration whose answer was lost has taken effect, and the name
 * is not taken by somebody else.
 */
export function useIsOwnName(name: string, password: string): boolean {
  const account = useAccount(name)
  return useMemo(() => !!account && password !== '' && matchKeys(account, password).size > 0, [account, password])
}
