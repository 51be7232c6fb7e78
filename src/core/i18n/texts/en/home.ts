import type { home as chinese } from '../zh/home'

export const home = {
  'zorbHome.aboutUs': 'About us',
} satisfies Record<keyof typeof chinese, string>
