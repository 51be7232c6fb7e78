import type { app as chinese } from '../zh/app'

export const app = {
  'app.bad_address_part': '“{part}” tidak dapat dipakai sebagai nama. Periksa kembali isian Anda.',
  'app.close': 'Tutup',
  'app.delete_item': 'Hapus “{name}”',
  'app.empty': 'Belum ada data',
  'app.language_unavailable': 'Bahasa ini gagal dimuat. Periksa koneksi Anda lalu coba lagi.',
  'app.load_again': 'Muat ulang',
  'app.load_failed': 'Gagal dimuat. Periksa koneksi Anda lalu coba lagi.',
  'app.loading': 'Memuat',
  'app.service_unreachable': 'Server tidak dapat dihubungi. Periksa koneksi Anda lalu coba lagi.',
  'app.service_unreadable': 'Jawaban server tidak dapat dibaca. Coba lagi nanti.',
  'app.storage_full': 'Ruang penyimpanan habis sehingga data tidak tersimpan. Kosongkan sebagian ruang lalu coba lagi.',
  'app.storage_missing':
    'Peramban tidak mengizinkan aplikasi ini menyimpan data. Izinkan di pengaturan peramban, lalu buka lagi aplikasinya.',
  'app.support_chat': 'Obrolan bantuan',
  btn_cancel: 'Batal',
  btn_ok: 'konfirmasi',
  'settings.connection_error': 'Node {url} tidak dapat dihubungi. Aplikasi terus mencoba. Periksa jaringan Anda.',
  'webapp.navigation.home': 'Beranda',
  'webapp.navigation.investment': 'Investasi',
  'webapp.navigation.mine': 'Akun',
  'webapp.navigation.trade': 'Trading',
  'webapp.navigation.wallet': 'Dompet',
  'webapp.setting.changeApi': 'Ganti node',
} satisfies Record<keyof typeof chinese, string>
