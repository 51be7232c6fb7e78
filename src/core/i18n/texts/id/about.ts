import type { about as chinese } from '../zh/about'

export const about = {
  'webapp.account.aboutUs.advantage': 'Yang melindungi Anda',
  'webapp.account.aboutUs.advantage1': 'Konfirmasi tiap pembayaran',
  'webapp.account.aboutUs.advantage2': 'Biaya terlihat di awal',
  'webapp.account.aboutUs.advantage3': 'Terkunci otomatis',
  'webapp.account.aboutUs.advantage4': 'Cadangan terenkripsi',
  'webapp.account.aboutUs.advantage5': 'Harga langsung',
  'webapp.account.aboutUs.advantage6': 'Node berganti otomatis',
  'webapp.account.aboutUs.characteristic': 'Ciri-cirinya',
  'webapp.account.aboutUs.characteristic1': 'Kunci tetap di ponsel',
  'webapp.account.aboutUs.characteristic2': 'Transaksi di blockchain',
  'webapp.account.aboutUs.characteristic3': 'Tujuh bahasa',
  'webapp.account.aboutUs.companyDetail': 'Yang kami lakukan',
  'webapp.account.aboutUs.companyDetail2':
    'Zorb Tessel adalah dompet di ponsel sekaligus aplikasi trading untuk blockchain publik. Dalam satu aplikasi Anda menyimpan aset, mengirimnya, memperdagangkannya, dan memakai produk platform.',
  'webapp.account.aboutUs.companyDetail3':
    'Akun, transfer, dan order Anda tercatat di blockchain dan bisa diperiksa siapa saja. Kunci privat yang menandatanganinya hanya ada di ponsel Anda.',
  'webapp.account.aboutUs.layout1': 'Satu akun untuk semuanya',
  'webapp.account.aboutUs.layout2':
    'Dompet, trading, investasi, tebak harga, tukar kilat, dividen, dan kartu debit terhubung ke akun yang sama, dan aset bisa dipindahkan di antaranya.',
  'webapp.account.aboutUs.version': 'Dompet untuk blockchain publik',
  'webapp.home.digInfo.detail1':
    '<h3>Perlu diketahui</h3><ul><li>Order dihitung setelah <b>terisi</b>. Bagian yang dibatalkan tidak dihitung.</li><li>Hasil berubah mengikuti transaksi dan pendapatan setiap hari, dan <b>tidak dijamin</b>.</li><li>Trading memiliki risiko. Jangan bertransaksi hanya demi mining.</li></ul>',
  'webapp.home.digInfo.digInfo2': 'Trading adalah mining',
  'webapp.home.digInfo.digInfo3':
    'Anda membeli dan menjual di pasar seperti biasa. Setiap order yang terisi dihitung dalam mining hari itu.',
  'webapp.home.digInfo.digInfo4': 'Dihitung setiap hari',
  'webapp.home.digInfo.digInfo5':
    'Platform menjumlahkan hasil mining setiap hari. Hasilnya tampil di beranda dan di laporan hasil mining.',
  'webapp.home.digInfo.digInfo6': 'Lihat hasil Anda',
  'webapp.home.digInfo.digInfo7': '“Pendapatan saya” di akun Anda memuat semua yang sudah Anda terima.',
  'webapp.login.aboutWallet1': 'Cara kerja dompet Anda',
  'webapp.login.aboutWallet2':
    'Akun Anda tercatat di blockchain publik, dan isinya dikendalikan oleh kunci. Ponsel menghitung kunci itu dari nama akun dan kata sandi Anda; kata sandi dan kunci privat tidak pernah keluar dari ponsel. Hanya orang yang tahu kata sandinya yang bisa memakai aset di akun itu.',
  'webapp.login.aboutWallet3':
    'Karena itu, tidak ada yang bisa memulihkan kata sandi Anda. Jika hilang, aset di akun itu tidak bisa dipakai lagi. Catat kata sandi Anda, simpan di tempat aman, dan jangan beri tahu siapa pun, termasuk orang yang mengaku dari layanan pelanggan.',
} satisfies Record<keyof typeof chinese, string>
