import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.gameWallet.depositAddress': '入金アドレス',
  'webapp.gameWallet.explanation1':
    'このアドレスで受け取れるのは <strong>RMC</strong> だけです。ほかの資産を送ると失われます。届いた分はゲームウォレットに入ります。',
  'webapp.gameWallet.explanation2':
    '出金は <strong>{amountLimit} RMC</strong> からです。アドレスをよくご確認ください。誤って送ると取り戻せません。',
} satisfies Record<keyof typeof chinese, string>
