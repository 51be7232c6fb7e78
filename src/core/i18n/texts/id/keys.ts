import type { keys as chinese } from '../zh/keys'

export const keys = {
  'keys.lack_account':
    'Cadangan ini tidak dapat membuka {account}: kunci akun itu yang sekarang tidak ada di dompet. Simpan juga kata sandi akun itu dengan aman.',
  'keys.new_backup': 'Buat cadangan baru sekarang?',
  'keys.old_void': 'Kata sandi lama dan cadangan sebelumnya tidak lagi membuka {account}.',
  'keys.open_none':
    'Saat ini tidak ada akun yang dapat dibuka dengan kunci di cadangan ini. Jika kata sandi akun diubah setelah cadangan dibuat, masuk dengan kata sandi baru.',
  'keys.opens': 'Akun yang dapat dibuka: {accounts}',
  'keys.password_note':
    'Dompet {wallet} berisi kunci {account}. Agar kunci barunya ikut tersimpan, masukkan kata sandi dompet saat diminta.',
  'keys.waiting':
    'Belum ada yang diimpor. Untuk mengimpor semuanya, sisakan satu kunci saja di sini, lalu konfirmasi lagi.',
  wallet_backupDescription:
    'Ketuk tombol di bawah untuk membuat berkas cadangan berakhiran .bin. Berkas ini dienkripsi dengan kata sandi dompet Anda dan berisi semua kunci privat di dompet ini. Gunakan untuk memulihkan dompet atau memindahkannya ke komputer atau browser lain.',
  wallet_importBackup_invalidFormat: 'Format isi berkas tidak cocok',
  wallet_importBackup_name: 'Nama dompet',
  wallet_importBackup_name_ph: 'Masukkan nama dompet baru',
  wallet_importBackup_ok: 'Pulihkan',
  wallet_importBackup_reset: 'Atur ulang',
  wallet_importBackup_success: 'Dompet {name} telah berhasil diimpor',
  wallet_importBackupDes: 'Pilih berkas .bin yang pernah Anda cadangkan untuk memulihkan dompet.',
  wallet_selectFile: 'Pilih berkas dompet',
} satisfies Record<keyof typeof chinese, string>
