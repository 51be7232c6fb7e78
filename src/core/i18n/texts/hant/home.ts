import type { home as chinese } from '../zh/home'

export const home = {
  'zorbHome.aboutUs': '關於我們',
} satisfies Record<keyof typeof chinese, string>
