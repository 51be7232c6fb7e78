import type { gameRules as chinese } from '../zh/gameRules'

export const gameRules = {
  'webapp.game.rule.p0':
    '라운드가 끝날 때 비트코인 가격(BTC/USDT)이 시작할 때보다 오를지 내릴지 예측합니다. 한 라운드는 1분 또는 5분입니다.',
  'webapp.game.rule.p1': '1. 라운드 길이와 참여 금액을 선택합니다. 금액은 정수이며 최대 5,000 USDT입니다.',
  'webapp.game.rule.p2':
    '2. <strong>상승</strong> 또는 <strong>하락</strong>을 누릅니다. 예측은 다음 라운드에 참여하며 취소할 수 없습니다.',
  'webapp.game.rule.p3': '3. 시작 가격은 라운드가 시작될 때, 종료 가격은 끝날 때의 가격입니다.',
  'webapp.game.rule.p4':
    '4. 예상 수익과 참여 비율은 모든 참여자의 금액에 따라 달라집니다. 상승이 60{per}이면 이번 라운드 금액의 60{per}가 상승에 걸려 있습니다.',
  'webapp.game.rule.p5':
    '<strong>맞힘:</strong> 참여 금액을 돌려받고 수익률만큼 더 받습니다. 참여 금액이 10 USDT이고 수익률이 85{per}이면 모두 18.5 USDT입니다.<br>',
  'webapp.game.rule.p6':
    '<strong>틀림:</strong> 참여 금액의 100{per}를 잃습니다.<br><strong>가격 변동 없음:</strong> 참여 금액을 돌려받습니다.',
  'webapp.game.rule.t1': '게임 소개',
  'webapp.game.rule.t2': '참여 방법',
  'webapp.game.rule.t3': '결과',
} satisfies Record<keyof typeof chinese, string>
