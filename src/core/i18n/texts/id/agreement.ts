import type { agreement as chinese } from '../zh/agreement'

export const agreement = {
  'zorbFunds.assetsAgreement1':
    'Perjanjian ini berlaku antara Anda dan layanan yang menjalankan produk (“layanan”). Perjanjian ini mencakup akun produk Anda dan semua yang Anda beli dengannya.',
  'zorbFunds.assetsAgreement2':
    'Dengan mencentang “Saya sudah membaca” dan mengirim pembelian, Anda menyetujui perjanjian ini. Jika tidak setuju, jangan membeli.',
  'zorbFunds.assetsAgreement3': '1. Akun',
  'zorbFunds.assetsAgreement4': 'Akun produk dikelola oleh layanan dan terpisah dari akun blockchain Anda.',
  'zorbFunds.assetsAgreement5':
    'Akun produk adalah milik akun blockchain yang Anda pakai untuk masuk, dan tidak bisa dialihkan ke orang lain.',
  'zorbFunds.assetsAgreement6':
    'Anda menyatakan berhak memakai aset yang Anda setorkan, dan hukum di tempat tinggal Anda mengizinkan pembelian produk seperti ini.',
  'zorbFunds.assetsAgreement7':
    'Simpan kata sandi, kunci privat, dan kode verifikasi dengan aman. Semua yang dilakukan dengannya dianggap dilakukan oleh Anda.',
  'zorbFunds.assetsAgreement8': '2. Deposit',
  'zorbFunds.assetsAgreement9':
    'Deposit adalah transfer dari akun blockchain Anda ke akun layanan. Biaya jaringan ditampilkan sebelum Anda mengonfirmasi.',
  'zorbFunds.assetsAgreement10': 'Setelah transfer dikonfirmasi, layanan mencatat jumlahnya di akun produk Anda.',
  'zorbFunds.assetsAgreement11': 'Akun produk hanya menerima aset yang tercantum di jendela deposit.',
  'zorbFunds.assetsAgreement12': 'Transfer yang sudah tertulis di blockchain tidak bisa dibatalkan.',
  'zorbFunds.assetsAgreement13': '3. Pembelian',
  'zorbFunds.assetsAgreement14':
    'Imbal hasil, jumlah minimum, dan jangka waktu setiap produk ditampilkan di halaman produk.',
  'zorbFunds.assetsAgreement15': 'Jumlah pembelian harus kelipatan 100 dan tidak kurang dari jumlah minimum.',
  'zorbFunds.assetsAgreement16': 'Pembelian membuat sebuah order, dan jumlahnya dipotong dari saldo akun produk Anda.',
  'zorbFunds.assetsAgreement17':
    'Beberapa produk juga bisa dibeli dengan aset terkunci. Halaman pembelian menampilkan aset yang bisa dipakai.',
  'zorbFunds.assetsAgreement18': '4. Hasil',
  'zorbFunds.assetsAgreement19': 'Layanan menghitung hasil sesuai ketentuan produk dan mencatatnya di order.',
  'zorbFunds.assetsAgreement20': 'Imbal hasil di halaman produk bukan jaminan hasil.',
  'zorbFunds.assetsAgreement21': 'Anda bisa melihat hasil sebuah order di halaman order kapan saja.',
  'zorbFunds.assetsAgreement22': '5. Pencairan',
  'zorbFunds.assetsAgreement23': 'Produk tanpa jangka waktu tetap bisa dicairkan kapan saja.',
  'zorbFunds.assetsAgreement24':
    'Produk berjangka dicairkan saat jatuh tempo. Jika order menawarkan pencairan lebih awal, order itu bisa dicairkan sebelumnya.',
  'zorbFunds.assetsAgreement25': 'Setelah pencairan, modal dan hasilnya dicatat di akun produk Anda.',
  'zorbFunds.assetsAgreement26': '6. Jaminan',
  'zorbFunds.assetsAgreement27':
    'Anda bisa menjaminkan order yang tercantum di halaman jaminan kepada layanan, lalu mengajukan pengembaliannya.',
  'zorbFunds.assetsAgreement28': 'Setiap pengajuan ditinjau oleh layanan. Statusnya ditampilkan di halaman jaminan.',
  'zorbFunds.assetsAgreement29': '7. Penarikan',
  'zorbFunds.assetsAgreement30':
    'Anda bisa mengajukan agar saldo akun produk yang tersedia dibayarkan kembali ke akun blockchain Anda.',
  'zorbFunds.assetsAgreement31':
    'Setelah pengajuan diterima, layanan membayar ke akun Anda. Pembayaran bisa lebih lama saat jaringan padat.',
  'zorbFunds.assetsAgreement32': '8. Lain-lain',
  'zorbFunds.assetsAgreement33':
    'Pemeliharaan, gangguan jaringan, dan kejadian di luar kendali layanan bisa menghentikan layanan untuk sementara.',
  'zorbFunds.assetsAgreement34': 'Produk dan perjanjian ini bisa berubah. Yang berlaku adalah pengumuman.',
  'zorbFunds.assetsAgreement35': 'Riwayat dana menampilkan setiap perubahan di akun produk Anda.',
  'zorbFunds.assetsAgreement36':
    'Jika menurut Anda ada catatan yang salah, hubungi dukungan dan sebutkan nomor ordernya.',
  'zorbFunds.assetsAgreement37': 'Jika salah satu bagian perjanjian ini tidak sah, bagian lainnya tetap berlaku.',
} satisfies Record<keyof typeof chinese, string>
