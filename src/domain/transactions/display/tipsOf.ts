import type { WireOperation } from '@chainlib/chain/ChainNode'
import { ChainTypes } from '@chainlib/serializer/ChainTypes'
import type { AppendParams } from '../operations'
import type { Label } from '../text'

/** Returns the keys of the warnings that the confirm dialog shows. */
export function tipsOf(operations: readonly WireOperation[], appendParams: AppendParams | undefined): readonly Label[] {
  if (!operations.some(([id]) => id === ChainTypes.operations.number('transfer'))) return []
  const tip = 'webapp.publicTips.tip06'
  const isFlash = appendParams?.type === 'flash'
  return isFlash ? [tip, 'webapp.account.flash.tip8'] : [tip]
}
