import type { ChainAccount } from '@chainlib/chain/objects'

/**
 * Returns the account that is most likely the user's own. Anyone can register an account that a known public key may sign for
 * beside their own, and would get what is paid to it: accounts that no other key can sign for go first, then the oldest.
 */
export function likeliestOwn(
  accounts: readonly Pick<ChainAccount, 'id' | 'name' | 'owner' | 'active'>[],
  hasKey: (publicKey: string) => boolean,
): string | undefined {
  const isShared = ({ owner, active }: (typeof accounts)[number]) =>
    [owner, active].some(
      ({ key_auths, address_auths, account_auths }) =>
        address_auths.length + account_auths.length > 0 || !key_auths.every(([key]) => hasKey(key)),
    )
  const age = ({ id }: (typeof accounts)[number]) => Number(id.split('.')[2])
  const [first] = [...accounts].sort((a, b) => Number(isShared(a)) - Number(isShared(b)) || age(a) - age(b))
  return first?.name
}
