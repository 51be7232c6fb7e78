import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.address': '주소',
  'webapp.account.flash.cancel': '취소',
  'webapp.account.flash.confirm': '확인',
  'webapp.account.flash.dui': '→',
  'webapp.account.flash.error1': '최소 출금 수량: ',
  'webapp.account.flash.error2': '출금 주소를 입력하세요',
  'webapp.account.flash.error3': '잔액이 부족합니다',
  'webapp.account.flash.error4': '소수점 이하 5자리까지 입력하세요',
  'webapp.account.flash.flashExchange': '플래시 교환',
  'webapp.account.flash.handlingFee': '수수료',
  'webapp.account.flash.jin_e': '수량',
  'webapp.account.flash.success': '출금을 신청했습니다',
  'webapp.account.flash.symbol': '코인',
  'webapp.account.flash.tip4s': '아직 입금 주소가 없습니다',
  'webapp.account.flash.tip8': '결제 후 즉시 교환되며 취소할 수 없습니다',
  'webapp.account.flash.title': '출금 확인',
  'webapp.account.flash.to': '출금 주소',
  'webapp.account.flash.widthDrawAmount': '출금 수량',
} satisfies Record<keyof typeof chinese, string>
