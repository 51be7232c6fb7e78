import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react'
import type { AskCode } from '../session/openSession'
import { CertificationModal } from './CertificationModal'

/** `askCode` for `signIn`, and the dialog that it opens: draw that anywhere. */
export function useCodeDialog(): { askCode: AskCode; codeDialog: ReactNode } {
  const [isOpen, setOpen] = useState(false)
  const answer = useRef<(discode?: string) => void>(undefined)
  const close = useCallback((discode?: string) => {
    answer.current?.(discode)
    answer.current = undefined
    setOpen(false)
  }, [])
  // Whoever leaves the page gives up, also a login that has not asked yet.
  const isLeft = useRef(false)
  useEffect(() => {
    isLeft.current = false
    return () => {
      isLeft.current = true
      close()
    }
  }, [close])
  const askCode = useCallback<AskCode>(async () => {
    if (isLeft.current) return undefined
    return new Promise(resolve => {
      answer.current = resolve
      setOpen(true)
    })
  }, [])
  return { askCode, codeDialog: isOpen && <CertificationModal onSubmit={close} onClose={() => close()} /> }
}
