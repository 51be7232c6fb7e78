import type { ChainAccount } from '@chainlib/chain/objects'
import { apiConfig, serviceMemoPublicKey } from '@core/config'
import { isIOS } from '@core/device'
import { text } from '@core/i18n/text'
import { textual } from '@core/schema'
import { UserError } from '@core/UserError'
import { decodeMemo } from '@domain/wallet/keys/decodeMemo'
import { textOfMemo } from '@domain/wallet/keys/textOfMemo'
import * as v from 'valibot'
import { direct } from '../requests/direct'
import type { Endpoint } from '../requests/Endpoint'
import { isDone, type ServiceOutcome } from '../requests/judgeReply'
import { sealForServices } from '../requests/sealForServices'
import { SessionStore } from './SessionStore'

/** A token that only the account's memo key opens. */
const sealedToken = v.object({ data: v.string(), nonce: textual })
type SealedToken = v.InferOutput<typeof sealedToken>

export const loginEndpoint: Endpoint<SealedToken> = { path: apiConfig.LOGIN, data: sealedToken }

export const LoginUtil = {
  /**
   * The account's name, sealed with its memo key, proves who logs in. After an outcome with code "1" the session is held.
   * `discode`: what a verified code was answered with.
   */
  async onLogin(account: ChainAccount, discode?: string, timeoutMs?: number): Promise<ServiceOutcome<SealedToken>> {
    const { from, message, nonce } = sealForServices(account, account.name)
    // The version request calls the two kinds of phone the other way round.
    const deviceOs = isIOS() ? '02' : '01'
    const login = { data: message, nonce, pubKey: from, device: 1, deviceOs, discode }
    const outcome = await direct.post(loginEndpoint, login, timeoutMs)
    if (isDone(outcome)) SessionStore.hold(openToken(from, outcome.data))
    return outcome
  },
}

function openToken(from: string, { data, nonce }: SealedToken): string {
  const token = textOfMemo(decodeMemo({ from, to: serviceMemoPublicKey, nonce, message: data }))
  if (!token) throw new UserError(text('app.token_unreadable'))
  return token
}
