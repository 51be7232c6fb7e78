import { withTexts } from '@core/i18n/withTexts'
import { ReleaseStore } from '@core/missingFiles'
import { loadWalletCode, openLastWallet } from '@domain/node/openUserWallet'
import { useLateModule } from '@ui/useLateModule'
import { useTimeout } from '@ui/useTimeout'
import { useEffect } from 'react'

let hasFailed = false

async function loadDialogs() {
  try {
    const [dialogs] = await withTexts(
      Promise.all([
        import('./FrameDialogs'),
        // Renewing a session ends in one of them. After a release its code would be gone from the server.
        import('@domain/services/session/renewSession'),
        // Without the wallet the unlock dialog would refuse its password.
        loadWalletCode(),
      ]),
    )
    if (hasFailed) {
      // First: the unlock dialog refuses the password of a wallet that is not open yet.
      await openLastWallet()
      void ReleaseStore.lack('dialogs', false)
    }
    return dialogs
  } catch (error) {
    // Without them nothing can be sent.
    if (hasFailed) await ReleaseStore.lack('dialogs', true)
    hasFailed = true
    throw error
  }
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
