import { withTexts } from '@core/i18n/withTexts'
import { useTimeout } from '@ui/useTimeout'
import { type ComponentType, useCallback, useEffect, useState } from 'react'

const RETRY_MS = 5_000

/** Loads the dialogs that any screen may need after the first one. It retries until they are there: no payment can end without them. */
export function PaymentDialogs() {
  const later = useTimeout()
  const [ChainDialogs, setChainDialogs] = useState<ComponentType>()

  const load = useCallback(() => {
    withTexts(import('./ChainDialogs')).then(
      module => {
        setChainDialogs(() => module.default)
        later(0, prepareCurve)
      },
      () => later(RETRY_MS, load),
    )
  }, [later])
  useEffect(load, [load])

  return ChainDialogs && <ChainDialogs />
}

/** The first curve operation builds tables, which is slow on a phone. This does it before the user taps "confirm". */
function prepareCurve(): void {
  const prepare = () =>
    void import('@chainlib/ecc').then(({ PrivateKey }) => PrivateKey.fromSeed('tables').toPublicKey())
  if ('requestIdleCallback' in window) requestIdleCallback(prepare)
  else prepare()
}
