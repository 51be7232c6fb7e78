import type { home as chinese } from '../zh/home'

export const home = {
  'zorbHome.aboutUs': 'Về chúng tôi',
} satisfies Record<keyof typeof chinese, string>
