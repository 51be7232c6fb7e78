import type { PrivateKey } from '@chainlib/ecc'

export type Role = 'owner' | 'active' | 'memo'

/** Works locked. Every account that was registered with a password relies on the seed: three texts, joined as typed. */
export function generateKeyFromPassword(
  _account: string,
  _role: Role,
  _password: string,
): { privKey: PrivateKey; pubKey: string } {
  throw new Error('generateKeyFromPassword')
}
