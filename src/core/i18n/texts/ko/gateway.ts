import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.copy_failed': '복사하지 못했습니다. 주소를 길게 눌러 복사해 주세요.',
  'gateway.deposit_address': '입금 주소',
  'gateway.deposit_closed': '입금이 중단되었습니다',
  'gateway.withdraw_closed': '출금이 중단되었습니다',
  'webapp.wallet.amount': '수량',
  'webapp.wallet.copy': '복사',
  'webapp.wallet.createTime': '생성 시간',
  'webapp.wallet.currency2': '코인',
  'webapp.wallet.detail6': '이 주소는 {coinType}만 받습니다. 다른 자산을 보내면 되찾을 수 없습니다.',
  'webapp.wallet.detail7': '입금은 네트워크 확인이 끝나면 반영됩니다. 잠시 기다려 주세요.',
  'webapp.wallet.detail8':
    '최소 입금 수량은 <strong>{rechargeMinAmount} {coinType}</strong>입니다. 이보다 적으면 입금되지 않습니다.',
  'webapp.wallet.detail9': '입금 주소는 거의 바뀌지 않습니다. 바뀌면 공지로 알려 드립니다.',
  'webapp.wallet.detail10': '안내',
  'webapp.wallet.no_balance': '잔액이 부족합니다',
  'webapp.wallet.no_support': '지원하지 않는 코인입니다',
  'webapp.wallet.status': '상태',
  'webapp.wallet.tab1': '코인',
  'webapp.wallet.tab2': '입금 내역',
  'webapp.wallet.tab3': '출금 내역',
} satisfies Record<keyof typeof chinese, string>
