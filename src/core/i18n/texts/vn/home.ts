import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.banner.return': 'Hoàn trả đào coin',
  'webapp.home.banner.today': 'Phân bổ hôm nay',
  'webapp.home.banner.yesterday': 'Phân bổ hôm qua',
  'webapp.home.broadcasts.network': 'Thông báo',
  'webapp.home.digInfo.digInfo1': 'Về đào coin',
  'webapp.home.newcomer': 'Quỹ cho người mới',
  'webapp.home.xternalWeb': 'Trang bên ngoài',
  'zorbHome.userMenu.myEarn': 'Thu nhập của tôi',
} satisfies Record<keyof typeof chinese, string>
