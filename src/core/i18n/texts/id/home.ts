import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.banner.return': 'Hasil mining',
  'webapp.home.banner.today': 'Pembagian hari ini',
  'webapp.home.banner.yesterday': 'Pembagian kemarin',
  'webapp.home.broadcasts.network': 'Pengumuman',
  'webapp.home.digInfo.digInfo1': 'Tentang mining',
  'webapp.home.newcomer': 'Dana pemula',
  'webapp.home.xternalWeb': 'Halaman luar',
  'zorbHome.userMenu.myEarn': 'Pendapatan saya',
} satisfies Record<keyof typeof chinese, string>
