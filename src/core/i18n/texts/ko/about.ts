import type { about as chinese } from '../zh/about'

export const about = {
  'webapp.account.aboutUs.advantage': '안심하고 쓰는 이유',
  'webapp.account.aboutUs.advantage1': '보내기 전에 확인',
  'webapp.account.aboutUs.advantage2': '수수료를 미리 표시',
  'webapp.account.aboutUs.advantage3': '자동 잠금',
  'webapp.account.aboutUs.advantage4': '암호화 백업',
  'webapp.account.aboutUs.advantage5': '실시간 시세',
  'webapp.account.aboutUs.advantage6': '노드 자동 전환',
  'webapp.account.aboutUs.characteristic': '특징',
  'webapp.account.aboutUs.characteristic1': '키는 휴대폰 안에만',
  'webapp.account.aboutUs.characteristic2': '체인에서 체결',
  'webapp.account.aboutUs.characteristic3': '일곱 개 언어',
  'webapp.account.aboutUs.companyDetail': '우리가 하는 일',
  'webapp.account.aboutUs.companyDetail2':
    'Zorb Tessel은 휴대폰 지갑이자 퍼블릭 블록체인의 거래 앱입니다. 한 앱에서 자산을 보관하고, 송금하고, 거래하고, 플랫폼의 상품을 이용할 수 있습니다.',
  'webapp.account.aboutUs.companyDetail3':
    '계정, 송금, 주문은 블록체인에 기록되어 누구나 확인할 수 있습니다. 서명에 쓰이는 개인 키는 내 휴대폰에만 있습니다.',
  'webapp.account.aboutUs.layout1': '계정 하나로 모두',
  'webapp.account.aboutUs.layout2':
    '지갑, 거래, 펀드, 가격 예측, 플래시 교환, 배당, 체크카드가 모두 같은 계정에 연결되어 있어 자산을 서로 옮길 수 있습니다.',
  'webapp.account.aboutUs.version': '퍼블릭 체인 지갑과 거래',
  'webapp.home.digInfo.detail1':
    '<h3>알아 두세요</h3><ul><li>주문은 <b>체결된 뒤에</b> 반영됩니다. 취소한 부분은 반영되지 않습니다.</li><li>수익은 그날의 거래와 수입에 따라 달라지며 <b>보장되지 않습니다</b>.</li><li>거래에는 위험이 따릅니다. 채굴만을 위해 거래하지 마세요.</li></ul>',
  'webapp.home.digInfo.digInfo2': '거래가 곧 채굴',
  'webapp.home.digInfo.digInfo3': '시장에서 사고팔기만 하면 체결된 주문이 그날의 채굴에 반영됩니다.',
  'webapp.home.digInfo.digInfo4': '매일 정산',
  'webapp.home.digInfo.digInfo5': '플랫폼은 매일 채굴 수익을 집계하고, 결과를 홈과 채굴 환급 보고서에 보여 줍니다.',
  'webapp.home.digInfo.digInfo6': '내 수익 보기',
  'webapp.home.digInfo.digInfo7': '계정의 ‘내 수익’에 받은 수익이 모두 나옵니다.',
  'webapp.login.aboutWallet1': '지갑은 이렇게 작동합니다',
  'webapp.login.aboutWallet2':
    '계정은 공개 블록체인에 기록되고, 계정의 자산은 키로 관리됩니다. 키는 계정 이름과 비밀번호로 휴대폰 안에서 계산되며, 비밀번호와 개인 키는 휴대폰 밖으로 나가지 않습니다. 비밀번호를 아는 사람만 자산을 쓸 수 있습니다.',
  'webapp.login.aboutWallet3':
    '그래서 아무도 비밀번호를 되찾아 드릴 수 없습니다. 비밀번호를 잃어버리면 계정의 자산을 영영 쓸 수 없습니다. 비밀번호를 적어 안전한 곳에 보관하고, 고객센터라고 말하는 사람을 포함해 누구에게도 알려 주지 마세요.',
} satisfies Record<keyof typeof chinese, string>
