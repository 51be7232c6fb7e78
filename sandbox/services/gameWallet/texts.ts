import type { Text } from '../../language.ts'

export const noTransfers: Text = {
  zh: '游戏钱包暂时不能转出',
  en: 'Nothing can be moved out of the game wallet now.',
  hant: '遊戲錢包暫時不能轉出',
  jp: '現在、ゲームウォレットからは移動できません',
  ko: '지금은 게임 지갑에서 옮길 수 없습니다',
  id: 'Saat ini saldo dompet game tidak bisa dipindahkan',
  vn: 'Hiện không thể chuyển tiền ra khỏi ví game',
}
