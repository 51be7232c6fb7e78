import { withTexts } from '@core/i18n/withTexts'
import { useTimeout } from '@ui/useTimeout'
import { type ComponentType, useCallback, useEffect, useState } from 'react'

const RETRY_MS = 5_000

/** Nobody pays before the first screen stands, so its dialogs load afterwards. They must come, or no task could end. */
export function PaymentDialogs() {
  const later = useTimeout()
  const [ChainDialogs, setErrands] = useState<ComponentType>()

  const load = useCallback(() => {
    withTexts(import('./ChainDialogs')).then(
      module => {
        setErrands(() => module.default)
        later(0, prepareCurve)
      },
      () => later(RETRY_MS, load),
    )
  }, [later])
  useEffect(load, [load])

  return ChainDialogs && <ChainDialogs />
}

/** The first curve operation builds tables, which takes a phone a while. It must not fall on the first tap on "confirm". */
function prepareCurve(): void {
  const prepare = () =>
    void import('@chainlib/ecc').then(({ PrivateKey }) => PrivateKey.fromSeed('tables').toPublicKey())
  if ('requestIdleCallback' in window) requestIdleCallback(prepare)
  else prepare()
}
