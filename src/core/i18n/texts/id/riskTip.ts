import type { riskTip as chinese } from '../zh/riskTip'

export const riskTip = {
  'zorbFunds.fundsAgreement1':
    'Baca catatan ini sebelum membeli. Produk ini bukan simpanan bank: modal dan hasilnya tidak dijamin.',
  'zorbFunds.fundsAgreement2':
    'Imbal hasil di halaman produk hanya menjelaskan produknya. Hasil yang sebenarnya tercatat di order Anda.',
  'zorbFunds.fundsAgreement3':
    'Hasil dihitung dan dibayar dalam aset digital. Harganya bisa berubah tajam, dan nilainya dalam mata uang biasa bisa turun.',
  'zorbFunds.fundsAgreement4':
    'Dana dalam produk berjangka umumnya tidak bisa diambil sebelum jatuh tempo. Pencairan lebih awal hanya bisa dilakukan jika order menawarkannya.',
  'zorbFunds.fundsAgreement5': 'Investasikan hanya aset yang tidak Anda perlukan selama seluruh jangka waktu.',
  'zorbFunds.fundsAgreement6':
    'Deposit adalah transfer di blockchain dan tidak bisa dibatalkan setelah dikonfirmasi. Periksa koin dan jumlahnya sebelum membayar.',
  'zorbFunds.fundsAgreement7':
    'Pengajuan penarikan dan jaminan diproses oleh layanan. Lamanya bisa dipengaruhi keadaan jaringan.',
  'zorbFunds.fundsAgreement8':
    'Pemeliharaan, jaringan yang padat, dan gangguan lain bisa menunda deposit, pembelian, dan pencairan.',
  'zorbFunds.fundsAgreement9':
    'Simpan kata sandi dan kunci privat Anda dengan aman. Siapa pun yang memilikinya bisa memakai aset Anda, dan keduanya tidak bisa dipulihkan jika hilang.',
  'zorbFunds.fundsAgreement10':
    'Ketentuan produk bisa berubah. Yang berlaku adalah halaman produk dan pengumuman. Jika ada yang belum jelas, jangan membeli dahulu.',
} satisfies Record<keyof typeof chinese, string>
