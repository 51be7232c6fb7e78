import { queryClient } from '@core/queryClient'
import { addressError } from '@domain/paying/addressError'
import { useQuery } from '@tanstack/react-query'
import { notifyError } from '@ui/messages/notifyError'
import { useId } from 'react'

interface AddressCheck {
  /** The result for the current address and coin. Undefined while there is none. */
  readonly valid: boolean | undefined
  /** Resolves to the same, and sends a request only if there is neither a result nor a running one. `null`: the user knows why. */
  check(): Promise<boolean | null>
}

/**
 * Asks a gateway whether it accepts this address for this coin. A result belongs to both: after any change there is none.
 * `ask` resolves to `null` if there is no answer and the user knows why. What it throws shows in a notice.
 */
export function useAddressCheck<Coin extends string>(
  address: string,
  coin: Coin,
  ask: (address: string, coin: Coin) => Promise<boolean | null>,
): AddressCheck {
  const query = {
    queryKey: ['address', useId(), coin, address],
    queryFn: async () => {
      const answer = await ask(address, coin).catch(error => {
        notifyError(error)
        return null
      })
      // Only results are kept: the next check asks again.
      if (answer === null) throw new Error('The gateway has not answered')
      return answer
    },
    staleTime: Number.POSITIVE_INFINITY,
  }
  const { data } = useQuery({ ...query, enabled: false }, queryClient)
  return {
    valid: data,
    check: async () => (addressError(address) ? null : queryClient.fetchQuery(query).catch(() => null)),
  }
}
