import { apiConfig, mobileSite } from '@core/config'
import { serviceUrl } from '@core/http'
import { textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'

export const team: Endpoint<{ readonly teamNum: string }> = {
  path: apiConfig.MY_TEAM,
  data: v.object({ teamNum: v.nullish(textual, '0') }),
}

/** The code by which the user invites others. */
export const shareCode: Endpoint<string> = { path: apiConfig.SHARESCODE, data: textual }

/** Opens the registration with the inviter's code. */
export function invitationLink(code: string): string {
  return `${mobileSite}/#/register?ef=${encodeURIComponent(code)}`
}

export const posterStyles = [1, 2, 3] as const

/** Address of an invitation as a picture, to show or to download. */
export function posterUrl(btsAccount: string, style: number, purpose: 'show' | 'download'): string {
  return serviceUrl(apiConfig.BASE, apiConfig.shares_poster, {
    btsAccount,
    download: purpose === 'download' ? 1 : 0,
    style,
  })
}
