import type { keys as chinese } from '../zh/keys'

export const keys = {
  account_active_key: 'Izin dana',
  account_keysview: 'Lihat kunci',
  account_memo_key: 'Kunci memo',
  account_owner_key: 'Izin akun',
  account_wif_key: 'Kunci privat WIF',
  'account.wif_warning':
    'Siapa pun yang memegang kunci WIF menguasai asetnya. Jangan tunjukkan kepada siapa pun dan jangan ambil tangkapan layar.',
  'keys.backup_saved': 'Berkas tersimpan di {url}',
  'keys.backup_secret':
    'Siapa pun yang punya berkas ini dan kata sandi dompet dapat menguasai aset Anda. Jangan kirim berkas ini kepada siapa pun, termasuk layanan pelanggan.',
  'keys.backup_sha1': 'SHA1:{sha1}',
  'keys.backup_size': '({size} byte)',
  'keys.current_account': 'Akun saat ini: {account}',
  'keys.delete_loss':
    'Kunci privat dompet akan dihapus dari ponsel ini. Tanpa cadangan, aset di dompet akan hilang. Cadangan lama tidak memuat kunci yang ditambahkan setelahnya.',
  'keys.deleted': 'Dompet {name} dihapus',
  'keys.found_both': 'Ditemukan {valid} kunci valid dan {invalid} tidak valid.',
  'keys.found_both_one': 'Ditemukan {valid} kunci valid dan {invalid} tidak valid.',
  'keys.found_invalid': 'Ditemukan {invalid} kunci tidak valid.',
  'keys.found_invalid_one': 'Ditemukan {invalid} kunci tidak valid.',
  'keys.found_none': 'Tidak ada kunci privat yang ditemukan.',
  'keys.found_valid': 'Ditemukan {valid} kunci valid.',
  'keys.found_valid_one': 'Ditemukan {valid} kunci valid.',
  'keys.held_elsewhere':
    'Dompet {name} telah dihapus, tetapi halaman lain aplikasi ini masih terbuka dan menyimpan kuncinya. Tutup halaman itu agar kuncinya ikut terhapus.',
  'keys.import_failed': 'Gagal mengimpor kunci: {reason}',
  'keys.imported': '{count} kunci berhasil diimpor.',
  'keys.in_downloads': 'Lihat di folder unduhan Anda.',
  'keys.lack_account':
    'Cadangan ini tidak dapat membuka {account}: dompet ini tidak berisi kunci terbaru akun itu. Simpan juga kata sandi akun itu dengan aman.',
  'keys.lock_notice': 'Kata sandi telah diubah. Dompet akan dikunci.',
  'keys.new_backup': 'Buat cadangan baru sekarang?',
  'keys.new_password_for': 'Kata sandi baru untuk {account}',
  'keys.no_account': 'Anda belum masuk ke akun mana pun. Pilih dompet di sini untuk masuk ke akunnya.',
  'keys.now_of': 'Ponsel ini sekarang memiliki kunci {accounts}.',
  'keys.old_void': 'Kata sandi lama serta cadangan dan kunci privat sebelumnya tidak bisa lagi membuka {account}.',
  'keys.old_void_but':
    'Cadangan dan kunci privat sebelumnya tidak bisa lagi membuka {account}. Kata sandi lama juga tidak bisa, kecuali jika dompet {wallet} memakai kata sandi yang sama.',
  'keys.open_later': 'Untuk masuk ke akun dari kunci yang baru diimpor, pilih dompet di menu “{page}”.',
  'keys.open_none':
    'Saat ini tidak ada akun yang dapat dibuka dengan kunci di dompet ini. Jika kata sandi akun telah diubah, masuk dengan kata sandi baru.',
  'keys.opens': 'Akun yang dapat dibuka: {accounts}',
  'keys.password_back_up':
    'Kata sandi {account} diubah; cadangan sebelumnya tidak bisa lagi membuka akun ini. Buat cadangan baru: {page}',
  'keys.password_changed': 'Kata sandi {account} diubah; cadangan sebelumnya tidak bisa lagi membuka akun ini',
  'keys.password_note':
    'Dompet {wallet} berisi kunci {account}. Agar kunci barunya ikut tersimpan, masukkan kata sandi dompet saat diminta.',
  'keys.password_use': 'Melindungi kunci privat di ponsel ini',
  'keys.switched': 'Beralih ke dompet {name}',
  'keys.unlock_notice': 'Buka kunci dengan kata sandi baru.',
  'keys.waiting':
    'Belum ada yang diimpor. Untuk mengimpor semuanya, sisakan satu kunci saja di sini, lalu konfirmasi lagi.',
  'keys.write_down': 'Catat kata sandi baru: tidak ada yang bisa memulihkannya.',
  wallet_accountPrivateKey: 'Kunci privat akun',
  wallet_accountPrivateKey_ph: 'Masukkan kunci privat akun',
  wallet_backup_download: 'Unduh',
  wallet_backupDescription:
    'Ketuk tombol di bawah untuk membuat berkas cadangan berakhiran .bin. Berkas ini dienkripsi dengan kata sandi dompet Anda dan berisi semua kunci privat di dompet ini. Gunakan untuk memulihkan dompet atau memindahkannya ke komputer atau browser lain.',
  wallet_confirmDelete: 'Hapus dompet ini?',
  wallet_createCatch: 'Gagal membuat dompet: {err}',
  wallet_importBackup_invalidFormat: 'Format isi berkas tidak cocok',
  wallet_importBackup_name: 'Nama dompet',
  wallet_importBackup_name_ph: 'Masukkan nama dompet baru',
  wallet_importBackup_ok: 'Pulihkan',
  wallet_importBackup_reset: 'Atur ulang',
  wallet_importBackup_success: 'Dompet {name} telah berhasil diimpor',
  wallet_importBackupDes: 'Pilih berkas .bin yang pernah Anda cadangkan untuk memulihkan dompet.',
  wallet_importKey_imported: 'Kunci privat ini sudah ada di dompet',
  wallet_mustBeLTM: 'Akun pembayar biaya harus anggota seumur hidup.',
  wallet_selectAccount: 'Akun pembayar',
  wallet_selectAccount_ph: 'Pilih akun',
  wallet_selectFile: 'Pilih berkas dompet',
} satisfies Record<keyof typeof chinese, string>
