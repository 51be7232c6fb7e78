/*
 * Builds the message that deposits of a coin are closed, in seven languages around the coin's
 * name.
 */
import type { Text } from '../../language.ts'

export const depositClosed = (coin: string): Text => ({
  zh: `${coin} 暂停充值`,
  en: `Deposits of ${coin} are closed.`,
  hant: `${coin} 暫停充值`,
  jp: `${coin} の入金は停止中です`,
  ko: `${coin} 입금이 중단되었습니다`,
  id: `Deposit ${coin} sedang ditutup`,
  vn: `${coin} đang tạm ngừng nạp`,
})
