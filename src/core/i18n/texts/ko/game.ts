import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.gameWallet.depositAddress': '입금 주소',
  'webapp.gameWallet.explanation1':
    '이 주소로는 <strong>RMC</strong>만 받을 수 있습니다. 다른 자산을 보내면 되찾을 수 없습니다. 도착한 금액은 게임 지갑에 들어갑니다.',
  'webapp.gameWallet.explanation2':
    '최소 출금 수량은 <strong>{amountLimit} RMC</strong>입니다. 주소를 확인하세요. 잘못 보내면 되찾을 수 없습니다.',
} satisfies Record<keyof typeof chinese, string>
