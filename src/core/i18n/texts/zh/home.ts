export const home = {
  'zorbHome.aboutUs': '关于我们',
} as const
