import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.copy_failed': 'コピーできませんでした。アドレスを長押ししてコピーしてください。',
  'gateway.deposit_address': '入金先アドレス',
  'gateway.deposit_closed': '入金は停止中です',
  'gateway.withdraw_closed': '出金は停止中です',
  'webapp.wallet.amount': '数量',
  'webapp.wallet.copy': 'コピー',
  'webapp.wallet.createTime': '作成日時',
  'webapp.wallet.currency2': 'コイン',
  'webapp.wallet.detail6': 'このアドレスで受け取れるのは {coinType} だけです。ほかの資産を送ると取り戻せません。',
  'webapp.wallet.detail7': '入金はネットワークの承認後に反映されます。しばらくお待ちください。',
  'webapp.wallet.detail8':
    '最小入金数量は <strong>{rechargeMinAmount} {coinType}</strong> です。これを下回ると入金されません。',
  'webapp.wallet.detail9': '入金先アドレスはめったに変わりません。変わる場合はお知らせに掲載します。',
  'webapp.wallet.detail10': 'ご注意',
  'webapp.wallet.no_balance': '残高不足です',
  'webapp.wallet.no_support': 'このコインには対応していません',
  'webapp.wallet.status': '状態',
  'webapp.wallet.tab1': 'コイン',
  'webapp.wallet.tab2': '入金履歴',
  'webapp.wallet.tab3': '出金履歴',
} satisfies Record<keyof typeof chinese, string>
