import type { home as chinese } from '../zh/home'

export const home = {
  'zorbHome.aboutUs': 'Tentang kami',
} satisfies Record<keyof typeof chinese, string>
