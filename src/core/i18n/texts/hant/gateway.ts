import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.copy_failed': '複製失敗，請長按地址手動複製',
  'gateway.deposit_address': '充值地址',
  'gateway.deposit_closed': '無法充值',
  'gateway.withdraw_closed': '無法提現',
  'webapp.wallet.amount': '數量',
  'webapp.wallet.copy': '複製',
  'webapp.wallet.createTime': '建立時間',
  'webapp.wallet.currency2': '幣種',
  'webapp.wallet.detail6': '此地址只接收 {coinType}，轉入其他資產將無法找回。',
  'webapp.wallet.detail7': '到帳需要網絡確認，請耐心等候。',
  'webapp.wallet.detail8': '最小充值數量為 <strong>{rechargeMinAmount} {coinType}</strong>，低於此數量不會入帳。',
  'webapp.wallet.detail9': '充值地址不會經常改變，如有更改將在公告中通知。',
  'webapp.wallet.detail10': '溫馨提示',
  'webapp.wallet.no_balance': '餘額不足',
  'webapp.wallet.no_support': '暫不支援該幣種',
  'webapp.wallet.status': '狀態',
  'webapp.wallet.tab1': '幣種',
  'webapp.wallet.tab2': '充值記錄',
  'webapp.wallet.tab3': '提現記錄',
} satisfies Record<keyof typeof chinese, string>
