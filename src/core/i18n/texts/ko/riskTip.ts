import type { riskTip as chinese } from '../zh/riskTip'

export const riskTip = {
  'zorbFunds.fundsAgreement1':
    '구매하기 전에 이 안내를 잘 읽어 주세요. 상품은 예금이 아니며, 원금과 수익은 보장되지 않습니다.',
  'zorbFunds.fundsAgreement2':
    '상품 페이지의 수익률은 상품을 설명하기 위한 것입니다. 실제 수익은 주문에 기록된 내용을 확인하세요.',
  'zorbFunds.fundsAgreement3':
    '수익은 디지털 자산으로 계산되고 지급됩니다. 디지털 자산의 가격은 크게 변할 수 있으며, 법정 화폐로 환산한 가치가 줄어들 수 있습니다.',
  'zorbFunds.fundsAgreement4':
    '기간이 정해진 상품은 보통 만기 전에 찾을 수 없습니다. 주문에 ‘중도 환매’가 표시된 경우에만 만기 전에 환매할 수 있습니다.',
  'zorbFunds.fundsAgreement5': '전체 기간 동안 쓸 일이 없는 자산만 투자하세요.',
  'zorbFunds.fundsAgreement6':
    '입금은 블록체인 송금이며, 확인된 뒤에는 취소할 수 없습니다. 보내기 전에 코인과 수량을 확인하세요.',
  'zorbFunds.fundsAgreement7':
    '출금과 담보 신청은 서비스에서 처리합니다. 걸리는 시간은 네트워크 상태에 따라 달라질 수 있습니다.',
  'zorbFunds.fundsAgreement8': '점검, 네트워크 혼잡 또는 그 밖의 장애로 입금, 구매, 환매가 늦어질 수 있습니다.',
  'zorbFunds.fundsAgreement9':
    '비밀번호와 개인 키를 안전하게 보관하세요. 이를 가진 사람은 누구나 회원님의 자산을 쓸 수 있으며, 잃어버리면 복구할 수 없습니다.',
  'zorbFunds.fundsAgreement10':
    '상품 조건은 바뀔 수 있으며, 상품 페이지와 공지 내용이 적용됩니다. 이해되지 않는 부분이 있으면 구매하지 마세요.',
} satisfies Record<keyof typeof chinese, string>
