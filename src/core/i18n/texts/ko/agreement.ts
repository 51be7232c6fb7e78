import type { agreement as chinese } from '../zh/agreement'

export const agreement = {
  'zorbFunds.assetsAgreement1':
    '이 약정은 회원님과 상품을 운영하는 서비스(이하 ‘서비스’) 사이의 약속입니다. 상품 계정과 그 계정으로 구매하는 모든 상품에 적용됩니다.',
  'zorbFunds.assetsAgreement2':
    '‘읽고 확인했습니다’에 체크하고 구매를 제출하면 이 약정에 동의하는 것입니다. 동의하지 않으면 구매하지 마세요.',
  'zorbFunds.assetsAgreement3': '1. 계정',
  'zorbFunds.assetsAgreement4': '상품 계정은 서비스가 관리하며, 회원님의 블록체인 계정과는 별개입니다.',
  'zorbFunds.assetsAgreement5': '상품 계정은 로그인에 쓰는 블록체인 계정에 속하며, 다른 사람에게 넘길 수 없습니다.',
  'zorbFunds.assetsAgreement6':
    '회원님은 입금하는 자산을 쓸 권리가 있고, 거주 지역의 법이 이러한 상품의 구매를 허용함을 확인합니다.',
  'zorbFunds.assetsAgreement7':
    '비밀번호, 개인 키, 인증 코드를 안전하게 보관하세요. 이를 사용한 작업은 회원님이 한 것으로 봅니다.',
  'zorbFunds.assetsAgreement8': '2. 입금',
  'zorbFunds.assetsAgreement9':
    '입금은 회원님의 블록체인 계정에서 서비스 계정으로 보내는 송금입니다. 네트워크 수수료는 확인하기 전에 표시됩니다.',
  'zorbFunds.assetsAgreement10': '송금이 확인되면 서비스가 그 수량을 상품 계정에 기록합니다.',
  'zorbFunds.assetsAgreement11': '상품 계정은 입금 창에 표시된 자산만 받습니다.',
  'zorbFunds.assetsAgreement12': '블록체인에 기록된 송금은 취소할 수 없습니다.',
  'zorbFunds.assetsAgreement13': '3. 구매',
  'zorbFunds.assetsAgreement14': '각 상품의 수익률, 최소 수량, 기간은 상품 페이지에 표시됩니다.',
  'zorbFunds.assetsAgreement15': '구매 수량은 100의 배수이고 최소 수량 이상이어야 합니다.',
  'zorbFunds.assetsAgreement16': '구매하면 주문이 만들어지고, 그 수량이 상품 계정의 잔액에서 빠집니다.',
  'zorbFunds.assetsAgreement17':
    '락업된 자산으로 살 수 있는 상품도 있습니다. 쓸 수 있는 자산은 구매 페이지에 표시됩니다.',
  'zorbFunds.assetsAgreement18': '4. 수익',
  'zorbFunds.assetsAgreement19': '서비스는 상품 조건에 따라 수익을 계산해 주문에 기록합니다.',
  'zorbFunds.assetsAgreement20': '상품 페이지의 수익률은 수익을 보장하지 않습니다.',
  'zorbFunds.assetsAgreement21': '주문에서 얻은 수익은 주문 페이지에서 언제든지 확인할 수 있습니다.',
  'zorbFunds.assetsAgreement22': '5. 환매',
  'zorbFunds.assetsAgreement23': '기간이 정해지지 않은 상품은 언제든지 환매할 수 있습니다.',
  'zorbFunds.assetsAgreement24':
    '기간이 정해진 상품은 만기에 환매됩니다. 주문에 ‘중도 환매’가 표시되면 만기 전에도 환매할 수 있습니다.',
  'zorbFunds.assetsAgreement25': '환매하면 원금과 수익이 상품 계정에 기록됩니다.',
  'zorbFunds.assetsAgreement26': '6. 담보',
  'zorbFunds.assetsAgreement27':
    '담보 페이지에 표시된 주문을 서비스에 담보로 맡기고, 나중에 반환을 신청할 수 있습니다.',
  'zorbFunds.assetsAgreement28': '모든 신청은 서비스가 심사하며, 심사 상태는 담보 페이지에 표시됩니다.',
  'zorbFunds.assetsAgreement29': '7. 출금',
  'zorbFunds.assetsAgreement30': '상품 계정의 사용 가능한 잔액을 블록체인 계정으로 돌려받도록 신청할 수 있습니다.',
  'zorbFunds.assetsAgreement31':
    '신청이 접수되면 서비스가 회원님의 계정으로 지급합니다. 네트워크가 혼잡하면 도착이 늦어질 수 있습니다.',
  'zorbFunds.assetsAgreement32': '8. 기타',
  'zorbFunds.assetsAgreement33': '점검, 네트워크 장애, 서비스가 통제할 수 없는 일로 서비스가 중단될 수 있습니다.',
  'zorbFunds.assetsAgreement34': '상품과 이 약정은 바뀔 수 있으며, 공지 내용이 적용됩니다.',
  'zorbFunds.assetsAgreement35': '자금 내역에는 상품 계정의 모든 변동이 표시됩니다.',
  'zorbFunds.assetsAgreement36': '기록이 잘못되었다고 생각되면 주문 번호와 함께 고객 지원에 문의하세요.',
  'zorbFunds.assetsAgreement37': '이 약정의 일부가 무효가 되더라도 나머지는 계속 유효합니다.',
} satisfies Record<keyof typeof chinese, string>
