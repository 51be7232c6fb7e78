import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.copy_failed': 'It could not be copied. Select the address and copy it yourself.',
  'gateway.deposit_address': 'Deposit address',
  'gateway.deposit_closed': 'Deposits are closed',
  'gateway.withdraw_closed': 'Withdrawals are closed',
  'webapp.wallet.amount': 'Quantity',
  'webapp.wallet.copy': 'Copy',
  'webapp.wallet.createTime': 'Created',
  'webapp.wallet.currency2': 'Coin',
  'webapp.wallet.detail6': 'This address takes {coinType} only. Any other asset sent to it is lost.',
  'webapp.wallet.detail7': 'Your deposit arrives once the network has confirmed it.',
  'webapp.wallet.detail8':
    'The smallest deposit is <strong>{rechargeMinAmount} {coinType}</strong>. Less than that is not credited.',
  'webapp.wallet.detail9': 'This address rarely changes. If it does, you will find it in the announcements.',
  'webapp.wallet.detail10': 'Please note',
  'webapp.wallet.no_balance': 'Not enough balance',
  'webapp.wallet.no_support': 'This coin is not supported',
  'webapp.wallet.status': 'Status',
  'webapp.wallet.tab1': 'Coins',
  'webapp.wallet.tab2': 'Deposits',
  'webapp.wallet.tab3': 'Withdrawals',
} satisfies Record<keyof typeof chinese, string>
