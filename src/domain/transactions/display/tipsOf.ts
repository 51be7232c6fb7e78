import type { WireOperation } from '@chainlib/chain/ChainNode'
import { ChainTypes } from '@chainlib/serializer/ChainTypes'
import type { AppendParams } from '../operations'
import type { Label } from '../text'

/** Returns the keys of the warnings that the confirm dialog shows. */
export function tipsOf(operations: readonly WireOperation[], appendParams: AppendParams | undefined): readonly Label[] {
  const has = (name: 'transfer' | 'account_update') =>
    operations.some(([id]) => id === ChainTypes.operations.number(name))
  // After a lost answer it is not known which password is valid.
  if (has('account_update')) return ['wallet.keep_both_passwords']
  if (!has('transfer')) return []
  const tip = 'webapp.publicTips.tip06'
  const isFlash = appendParams?.type === 'flash'
  return isFlash ? [tip, 'webapp.account.flash.tip8'] : [tip]
}
