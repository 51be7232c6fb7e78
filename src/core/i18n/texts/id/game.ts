import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.gameWallet.depositAddress': 'Alamat deposit',
  'webapp.gameWallet.explanation1':
    'Alamat ini hanya menerima <strong>RMC</strong>. Aset lain yang dikirim ke sini akan hilang. Dana yang masuk dicatat di dompet game Anda.',
  'webapp.gameWallet.explanation2':
    'Penarikan minimum <strong>{amountLimit} RMC</strong>. Periksa alamatnya: kiriman ke alamat yang salah tidak bisa dikembalikan.',
} satisfies Record<keyof typeof chinese, string>
