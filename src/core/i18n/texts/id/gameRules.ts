import type { gameRules as chinese } from '../zh/gameRules'

export const gameRules = {
  'webapp.game.rule.p0':
    'Tebak apakah harga bitcoin (BTC/USDT) di akhir ronde lebih tinggi atau lebih rendah daripada di awalnya. Satu ronde berlangsung 1 atau 5 menit.',
  'webapp.game.rule.p1': '1. Pilih lama ronde dan taruhan Anda: bilangan bulat, paling banyak 5,000 USDT.',
  'webapp.game.rule.p2':
    '2. Ketuk <strong>Naik</strong> atau <strong>Turun</strong>. Tebakan berlaku untuk ronde berikutnya dan tidak bisa dibatalkan.',
  'webapp.game.rule.p3': '3. Harga buka adalah harga saat ronde mulai, harga tutup adalah harga saat ronde selesai.',
  'webapp.game.rule.p4':
    '4. Imbal hasil dan porsi taruhan berubah mengikuti taruhan semua pemain. Jika porsi Naik 60{per}, berarti 60{per} uang di ronde ini dipasang pada Naik.',
  'webapp.game.rule.p5':
    '<strong>Benar:</strong> taruhan kembali, ditambah imbal hasil. Dengan taruhan 10 USDT dan imbal hasil 85{per}, Anda menerima 18.5 USDT.<br>',
  'webapp.game.rule.p6':
    '<strong>Salah:</strong> Anda kehilangan 100{per} taruhan.<br><strong>Harga tetap:</strong> taruhan kembali.',
  'webapp.game.rule.t1': 'Tentang game',
  'webapp.game.rule.t2': 'Cara bermain',
  'webapp.game.rule.t3': 'Hasil',
} satisfies Record<keyof typeof chinese, string>
