import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.deposit': '입금',
  'webapp.account.flash.financialRecord': '자금 내역',
  'webapp.account.flash.flashExchange': '플래시 교환',
  'webapp.account.flash.flashWallet': '플래시 교환 지갑',
  'webapp.account.flash.symbol': '코인',
  'webapp.account.flash.tip8': '결제 후 즉시 교환되며 취소할 수 없습니다',
  'webapp.account.flash.withdraw': '출금',
  'webapp.zdvDividend.buy': '구매',
  'webapp.zdvDividend.buyDividend': '배당 상품 구매',
  'webapp.zdvDividend.financialRecord': '자금 내역',
  'webapp.zdvDividend.fundsAgreement': '배당 유의사항',
  'webapp.zdvDividend.myOrder': '내 주문',
  'webapp.zdvDividend.zdvDividend': '배당 지갑',
} satisfies Record<keyof typeof chinese, string>
