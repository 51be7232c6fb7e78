import { isOpening } from '@core/openings'
import { useLocation, useNavigate } from 'react-router'

/** Returns a function that leads to the previous page, or home if the address was opened from outside. */
export function useGoBack(): () => void {
  const navigate = useNavigate()
  const isFirstPage = isOpening(useLocation().key)
  return () => (isFirstPage ? navigate('/') : navigate(-1))
}
