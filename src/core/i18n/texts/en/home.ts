import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.banner.return': 'Mining returns',
  'webapp.home.banner.today': 'Today’s allocation',
  'webapp.home.banner.yesterday': 'Yesterday’s allocation',
  'webapp.home.broadcasts.network': 'Announcement',
  'webapp.home.digInfo.digInfo1': 'About mining',
  'webapp.home.newcomer': 'Starter funds',
  'webapp.home.xternalWeb': 'External page',
  'zorbHome.userMenu.myEarn': 'My earnings',
} satisfies Record<keyof typeof chinese, string>
