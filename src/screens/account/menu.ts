import type { PlainKey } from '@core/i18n/keys'
import type { account } from '@core/i18n/texts/account'
import type { home } from '@core/i18n/texts/home'
import {
  ChartPie,
  Coins,
  CreditCard,
  Dices,
  Gift,
  Info,
  Languages,
  Layers,
  ListOrdered,
  LockKeyhole,
  type LucideIcon,
  Sprout,
  Zap,
} from 'lucide-react'

interface MenuRow {
  readonly label: PlainKey<[typeof account, typeof home]>
  readonly to: string
  readonly Icon: LucideIcon
  /** Opens without an account. All other rows need a login first. */
  readonly isPublic?: true
}

/** The groups of the account menu. */
export const menu: readonly (readonly [MenuRow, ...MenuRow[]])[] = [
  [
    { label: 'webapp.zdvDividend.zdvDividend', to: '/account/zdvDividend', Icon: ChartPie },
    { label: 'webapp.account.portfolio', to: '/account/myProperty', Icon: Layers },
    { label: 'zorbHome.userMenu.myEarn', to: '/account/myIncome', Icon: Coins },
    { label: 'webapp.account.income.fundsAccount', to: '/home/novice', Icon: Sprout },
    { label: 'webapp.account.pledge', to: '/account/pledge', Icon: LockKeyhole },
    { label: 'webapp.account.creditCard', to: '/account/creditCard', Icon: CreditCard },
    { label: 'webapp.gameWallet.gameWallet', to: '/account/walletGame', Icon: Dices },
    { label: 'webapp.account.flash.flashWallet', to: '/account/flashExchange', Icon: Zap },
  ],
  [
    { label: 'webapp.account.orderManage', to: '/account/orderManage', Icon: ListOrdered },
    { label: 'webapp.account.inviteToRebate', to: '/account/inviteToRebate', Icon: Gift },
  ],
  [
    { label: 'webapp.account.switchLanguage', to: '/account/language', Icon: Languages, isPublic: true },
    { label: 'zorbHome.aboutUs', to: '/account/aboutUs', Icon: Info, isPublic: true },
  ],
]
