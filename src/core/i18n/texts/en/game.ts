import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.gameWallet.depositAddress': 'Deposit address',
  'webapp.gameWallet.explanation1':
    'This address takes <strong>RMC</strong> only. Any other asset sent to it is lost. What arrives is credited to your game wallet.',
  'webapp.gameWallet.explanation2':
    'The smallest withdrawal is <strong>{amountLimit} RMC</strong>. Check the address: a payment to a wrong one cannot be taken back.',
} satisfies Record<keyof typeof chinese, string>
