import { useEffect } from 'react'
import { openNotice } from './openNotice'

/** Shows an error in a notice, until the error changes or the component is unmounted. */
export function useErrorNotice(error: string | undefined): void {
  useEffect(() => (error ? openNotice('error', { message: error, autoDismiss: 10 }) : undefined), [error])
}
