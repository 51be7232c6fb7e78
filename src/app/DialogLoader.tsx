import { withTexts } from '@core/i18n/withTexts'
import { useLateModule } from '@ui/useLateModule'
import { useTimeout } from '@ui/useTimeout'
import { useEffect } from 'react'

async function loadDialogs() {
  const dialogs = await withTexts(import('./FrameDialogs'))
  // Renewing a session ends in one of them. After a release its code would be gone from the server.
  await import('@domain/services/session/renewSession')
  return dialogs
}

/** Loads the dialogs of the frame after the first screen. What opens one of them earlier waits for it. */
export function DialogLoader() {
  const later = useTimeout()
  const dialogs = useLateModule(loadDialogs)
  useEffect(() => {
    if (dialogs) later(0, prepareCurve)
  }, [dialogs, later])
  return dialogs && <dialogs.default />
}

/** The first curve operation builds tables, which is slow on a phone. This does it before the user taps "confirm". */
function prepareCurve(): void {
  const prepare = () =>
    void import('@chainlib/ecc').then(({ PrivateKey }) => PrivateKey.fromSeed('tables').toPublicKey())
  if ('requestIdleCallback' in window) requestIdleCallback(prepare)
  else prepare()
}
