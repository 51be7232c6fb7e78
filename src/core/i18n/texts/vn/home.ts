import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.clickGoMining': 'Giao dịch ngay',
  'webapp.home.directEnter': 'Giao dịch trên máy tính',
  'webapp.home.gameArea': 'Đoán giá',
  'webapp.home.getMiningEarn': 'Mỗi lệnh khớp đều được tính thưởng đào coin',
  'webapp.home.guess': 'Lên hay xuống?',
  'webapp.home.manageMoneyIsMining': 'Quỹ <b>cũng</b> đào coin',
  'webapp.home.miningEarn': 'Đào coin qua giao dịch',
  'webapp.home.miningTips': 'Cách hoạt động',
  'webapp.home.scramble': 'Từng giây đều quý',
  'zorbHome.aboutUs': 'Về chúng tôi',
  'zorbHome.allocationLastDay': 'Thu nhập nền tảng hôm qua',
  'zorbHome.allocationToday': 'Thu nhập nền tảng hôm nay',
  'zorbHome.miningLastDay': 'Đào coin hôm qua',
} satisfies Record<keyof typeof chinese, string>
