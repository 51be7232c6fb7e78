import { text } from '../text'

/** Returns how a dividend product pays: the name of its earnings type, or nothing for an unknown one. */
export function earningsName(type: string): string {
  if (type === '01') return text('webapp.zdvDividend.earnType01')
  return type === '02' ? text('webapp.zdvDividend.earnType02') : ''
}
