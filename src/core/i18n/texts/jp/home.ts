import type { home as chinese } from '../zh/home'

export const home = {
  'zorbHome.aboutUs': '私たちについて',
} satisfies Record<keyof typeof chinese, string>
