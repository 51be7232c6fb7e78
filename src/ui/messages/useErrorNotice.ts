import { useEffect } from 'react'
import { errorNotice } from './errorNotice'

/** Shows an error in a notice, until the error changes or the component is unmounted. */
export function useErrorNotice(error: string | undefined): void {
  useEffect(() => (error ? errorNotice(error) : undefined), [error])
}
