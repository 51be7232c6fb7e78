import { useStore } from '@core/useStore'
import { useEffect } from 'react'
import { useNavigate } from 'react-router'
import { AccountStore } from './AccountStore'

/** Returns the current account. Without one the login replaces the page, also in the history, and leads to `returnTo`. */
export function useRequiredAccount(returnTo = '/'): string | undefined {
  const account = useStore(AccountStore, state => state.currentAccount)
  const navigate = useNavigate()
  useEffect(() => {
    if (!account) navigate('/accountLogin', { replace: true, state: returnTo })
  }, [account, navigate, returnTo])
  return account
}
