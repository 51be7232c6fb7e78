import { useLocation } from 'react-router'

/** Returns a key for each visit of an address. The router's own is the same for all addresses that were opened from outside. */
export function useVisit(): string {
  const { key, pathname, search } = useLocation()
  return `${key} ${pathname}${search}`
}
