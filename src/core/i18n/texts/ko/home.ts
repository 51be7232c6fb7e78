import type { home as chinese } from '../zh/home'

export const home = {
  'zorbHome.aboutUs': '회사 소개',
} satisfies Record<keyof typeof chinese, string>
