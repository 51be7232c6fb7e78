import type { PlainKey } from '@core/i18n/keys'
import Home from '@screens/home/Home'
import GlobalSetting from '@screens/settings/GlobalSetting'
import type { ComponentType } from 'react'
import { Demo } from './Demo'

export interface Bar {
  /** `market`: made from the market in the address. */
  title?: PlainKey | 'market'
  back?: string
  right?: { label: PlainKey; to: string }
  /** The phone's shell has a bar of its own on this page. */
  browserOnly?: true
}

type Loading<Props> = () => Promise<{ default: ComponentType<Props> }>

/** Targets may hold parameters of the address: "/deal/:marketID/buy". */
interface Place {
  /** Relative to the parent; '' for what the parent's own address shows. Steps of a page are children of its row (`usePageStep`). */
  path: string
  /** Default: the parent's bar, else none. */
  bar?: Bar
  /** "ink": the page and its bars are dark. Default: the parent's, else light. */
  ground?: 'ink'
  children?: readonly RouteRow[]
}

interface OpenPage extends Place {
  /** Default: the parent's screen. */
  screen?: Loading<object>
  needsAccount?: never
}

interface AccountPage extends Place {
  screen: Loading<{ account: string }>
  /** A visitor logs in first. The login leads back to the page, or to `returnTo`. */
  needsAccount: true | { returnTo: string }
}

export type RouteRow = OpenPage | AccountPage

const blank = async () => ({ default: () => null })
const networkNotice = async () => ({ default: GlobalSetting })
/** Most starts show it, and it needs little more than the frame: one file loads faster than two rounds of small ones. */
const home = async () => ({ default: Home })

/** Every address of the app. */
export const routes: readonly RouteRow[] = [
  { path: '', screen: home },
  { path: 'home', screen: home },
  {
    path: 'home/digInfo',
    screen: () => import('@screens/about/DigInfo'),
    bar: { title: 'webapp.home.digInfo.digInfo1', back: '/home' },
  },
  {
    path: 'home/today',
    screen: async () => ({ default: (await import('@screens/home/reports')).TodayDistribution }),
    bar: { title: 'webapp.home.banner.today', back: '/home' },
  },
  {
    path: 'home/yesterday',
    screen: async () => ({ default: (await import('@screens/home/reports')).YesterdayDistribution }),
    bar: { title: 'webapp.home.banner.yesterday', back: '/home' },
  },
  {
    path: 'home/return',
    screen: async () => ({ default: (await import('@screens/home/reports')).Return }),
    bar: { title: 'webapp.home.banner.return', back: '/home' },
  },
  {
    path: 'home/broadcast/:amid/:index',
    screen: () => import('@screens/home/Broadcast'),
    bar: { title: 'webapp.home.broadcasts.network', back: '/home' },
  },
  {
    path: 'framelayout',
    screen: () => import('@screens/about/IFrameContainer'),
    bar: { title: 'webapp.home.xternalWeb', back: '/home' },
  },
  { path: 'c2c', screen: () => import('@screens/c2c/C2c') },
  { path: 'records', screen: () => import('@screens/c2c/C2cRecords') },

  // Who the user is
  {
    path: 'create-account',
    screen: () => import('@screens/wallet/CreateAccount'),
    bar: { title: 'webapp.login.title2', back: '/account' },
  },
  { path: 'accountLogin', screen: () => import('@screens/login/AccountLogin') },
  { path: 'register', screen: () => import('@screens/login/CreateAccountPassword') },
  // The frame's own dialog shows over it.
  { path: 'unlock', screen: blank },
  { path: 'account', screen: () => import('@screens/account/Account') },
  {
    path: 'accountInfo',
    screen: () => import('@screens/account/AccountInfo'),
    needsAccount: { returnTo: '/' },
    bar: { title: 'webapp.account.user', back: '/account' },
  },
  { path: 'accountDashboard', screen: blank },
  { path: 'aboutWallet', screen: () => import('@screens/about/AboutWallet') },
  {
    path: 'account/myProperty',
    screen: () => import('@screens/account/MyProperty'),
    needsAccount: { returnTo: '/' },
    bar: { title: 'webapp.account.portfolio', back: '/account' },
  },
  {
    path: 'account/myIncome',
    screen: () => import('@screens/fund/MyIncome'),
    needsAccount: true,
    bar: { title: 'zorbHome.userMenu.myEarn', back: '/account' },
  },
  {
    path: 'account/orderManage',
    screen: () => import('@screens/account/OrderManage'),
    bar: { title: 'webapp.account.orderManage', back: '/account' },
  },
  {
    path: 'account/inviteToRebate',
    screen: () => import('@screens/account/InviteToRebate'),
    needsAccount: true,
    bar: { title: 'webapp.account.inviteToRebate', back: '/account' },
  },
  {
    path: 'share',
    screen: () => import('@screens/account/Share'),
    needsAccount: true,
    bar: { title: 'webapp.account.invite.poster1', back: '/account' },
  },
  {
    path: 'account/aboutUs',
    screen: () => import('@screens/about/AboutUs'),
    bar: { title: 'webapp.account.aboutUs.aboutus', back: '/account' },
  },
  {
    path: 'account/language',
    screen: () => import('@screens/settings/Language'),
    bar: { title: 'webapp.account.switchLanguage', back: '/account' },
  },
  {
    path: 'account/setting',
    screen: () => import('@screens/settings/ChangeAPI'),
    bar: { title: 'webapp.setting.changeApi', back: '/account' },
  },
  {
    path: 'account/certification',
    screen: () => import('@screens/certification/Certification'),
    needsAccount: true,
    bar: { title: 'webapp.account.certification.infoCertifi', back: '/account' },
  },
  {
    path: 'account/certification/mobileCertification',
    screen: async () => ({ default: (await import('@screens/certification/contacts')).MobileCertification }),
    needsAccount: true,
    bar: { title: 'webapp.account.certification.mobileCertifi', back: '/account/certification' },
    children: [{ path: 'code' }],
  },
  {
    path: 'account/certification/emailCertification',
    screen: async () => ({ default: (await import('@screens/certification/contacts')).EmailCertification }),
    needsAccount: true,
    bar: { title: 'webapp.account.certification.emailCertifi', back: '/account/certification' },
    children: [{ path: 'code' }],
  },
  {
    path: 'account/certification/verified',
    screen: () => import('@screens/certification/Verified'),
    needsAccount: true,
    bar: { title: 'webapp.account.certification.realNameCertifi', back: '/account/certification' },
    children: [{ path: 'photos' }],
  },
  {
    path: 'account/certification/verified/upload',
    screen: () => import('@screens/certification/UploadPhoto'),
    bar: { title: 'webapp.account.certification.realNameCertifi', back: '/account/certification' },
  },

  // The local wallet
  {
    path: 'settings',
    children: [
      { path: '', screen: networkNotice },
      {
        path: 'wallet-manage',
        screen: () => import('@screens/wallet/WalletManage'),
        bar: { title: 'wallet.manage', back: '/accountInfo' },
      },
      {
        path: 'import-key',
        screen: () => import('@screens/wallet/ImportKey'),
        bar: { title: 'wallet_importKey', back: '/settings/wallet-manage' },
      },
      {
        path: 'backup',
        screen: () => import('@screens/wallet/Backup'),
        bar: { title: 'wallet_backup', back: '/settings/wallet-manage' },
      },
      {
        path: 'change-password',
        screen: () => import('@screens/wallet/ChangePassword'),
        needsAccount: true,
        bar: { title: 'wallet_modifyPassword', back: '/account' },
        children: [{ path: 'code' }],
      },
      {
        path: 'import-backup',
        screen: () => import('@screens/wallet/ImportBackup'),
        bar: { title: 'wallet_importBackup', back: '/settings/wallet-manage' },
      },
    ],
  },
  { path: 'init-error', children: [{ path: '', screen: networkNotice }] },
  { path: 'last-operate', screen: () => import('@screens/history/LastOperation') },
  { path: 'scan', screen: () => import('@screens/scan/Scan') },
  {
    path: 'transfer',
    screen: () => import('@screens/transfer/Transfer'),
    bar: { title: 'transfer_title', back: '/account/myProperty', browserOnly: true },
  },
  {
    path: 'balance',
    screen: () => import('@screens/balance/Balance'),
    needsAccount: true,
    bar: { title: 'balance_title', back: '/account/myProperty', browserOnly: true },
  },

  // Markets
  { path: 'markets', screen: () => import('@screens/markets/MarketList'), ground: 'ink' },
  { path: 'exchanging', screen: () => import('@screens/markets/Exchanging'), ground: 'ink' },
  { path: 'exchangingDetail', screen: () => import('@screens/trading/mock/ExchangeDetail'), ground: 'ink' },
  { path: 'newKline', screen: () => import('@screens/trading/mock/NewKline'), ground: 'ink' },
  {
    path: 'exchanging/:marketID/kline',
    screen: () => import('@screens/trading/Kline'),
    ground: 'ink',
    bar: {
      title: 'market',
      back: '/deal/:marketID/buy',
      right: { label: 'exchange.holdings', to: '/deal/:marketID/buy' },
    },
  },
  {
    path: 'deal/:marketID',
    screen: () => import('@screens/trading/Deal'),
    ground: 'ink',
    bar: {
      title: 'market',
      back: '/exchanging',
      right: { label: 'exchange.chart', to: '/exchanging/:marketID/kline' },
    },
    children: [{ path: '' }, { path: 'buy' }, { path: 'sell' }, { path: 'orders' }, { path: 'history' }],
  },
  {
    path: 'transaction/:marketID',
    screen: () => import('@screens/trading/Transaction'),
    ground: 'ink',
    children: [{ path: '' }, { path: 'buy' }, { path: 'sell' }, { path: 'orders' }, { path: 'history' }],
  },

  // What the phone's shell opens by itself
  {
    path: 'financial',
    screen: () => import('@screens/financial/Financial'),
    needsAccount: true,
    bar: { title: 'balance_title', back: '/account/myProperty', browserOnly: true },
  },
  {
    path: 'tradeRecord',
    screen: () => import('@screens/history/TradeRecordPage'),
    bar: { title: 'transaction_records', back: '/financial' },
  },
  {
    path: 'collectionAddress',
    screen: () => import('@screens/financial/CollectionAddress'),
    needsAccount: true,
    bar: { title: 'transfer_receiving_code', back: '/financial' },
  },
  {
    path: 'transferAsset/:transferID',
    screen: () => import('@screens/transfer/TransferAsset'),
    needsAccount: true,
    bar: { title: 'transfer_title', back: '/financial' },
  },
  { path: 'iOSTransfer', screen: blank },
  {
    path: 'myTransaction/:transactionID/:priceID/:amountID',
    screen: () => import('@screens/shell/MyTransaction'),
    needsAccount: true,
    bar: {},
  },
  { path: 'cancelOrders/:orderID', screen: () => import('@screens/shell/CancelOrders'), needsAccount: true, bar: {} },
  { path: 'iosDemo', screen: async () => ({ default: Demo }) },

  // Paying in and taking out
  { path: 'account/recDraw', screen: () => import('@screens/gateway/RechargeWithdraw'), needsAccount: true },
  { path: 'withdraw', screen: () => import('@screens/gateway/mock/Withdraw') },
  { path: 'drawCoin/:withdrawID', screen: () => import('@screens/gateway/mock/DrawCoin') },
  {
    path: 'kvq_transfer/:withdrawID',
    screen: () => import('@screens/gateway/partner/KvqContainer'),
    needsAccount: true,
    bar: { title: 'gateway.kvq_bridge', back: '/financial' },
  },
  {
    path: 'drv_withdraw/:withdrawID',
    screen: () => import('@screens/gateway/WithdrawPage'),
    needsAccount: true,
    bar: { title: 'webapp.wallet.withDraw', back: '/account/recDraw' },
    children: [{ path: 'code' }],
  },
  {
    path: 'btsWithdraw/:withdrawID',
    screen: () => import('@screens/gateway/WithdrawPage'),
    needsAccount: true,
    bar: { title: 'webapp.wallet.withDraw', back: '/account/recDraw' },
    children: [{ path: 'code' }],
  },
  {
    path: 'rechargrCoin/:string',
    screen: () => import('@screens/gateway/DepositPage'),
    needsAccount: true,
    bar: { title: 'webapp.wallet.upCoin', back: '/account/recDraw' },
  },
  {
    path: 'btsDeposit/:string',
    screen: () => import('@screens/gateway/DepositPage'),
    needsAccount: true,
    bar: { title: 'webapp.wallet.upCoin', back: '/account/recDraw' },
  },
  {
    path: 'walletRecord',
    screen: () => import('@screens/gateway/partner/WalletRecord'),
    needsAccount: true,
    bar: { title: 'transaction_records', back: '/financial' },
  },

  // Fund
  {
    path: 'home/novice',
    screen: () => import('@screens/fund/Novice'),
    needsAccount: true,
    bar: { title: 'webapp.home.newcomer', back: '/home' },
  },
  {
    path: 'home/novice/finalRecords',
    screen: () => import('@screens/fund/FinalRecords'),
    needsAccount: true,
    bar: { title: 'webapp.home.newComer.btn3', back: '/home/novice' },
  },
  {
    path: 'home/novice/buyMining',
    screen: () => import('@screens/fund/BuyMining'),
    bar: { title: 'webapp.home.newComer.btn4', back: '/home/novice' },
  },
  {
    path: 'home/novice/miningOrder',
    screen: () => import('@screens/fund/MiningOrder'),
    needsAccount: true,
    bar: { title: 'webapp.home.newComer.btn5', back: '/home/novice' },
  },
  {
    path: 'financialMining',
    screen: () => import('@screens/fund/FinancialMining'),
    needsAccount: { returnTo: '/home/novice' },
    bar: { title: 'webapp.home.newComer.buyMining', back: '/home/novice/buyMining' },
  },
  {
    path: 'riskTip',
    screen: () => import('@screens/fund/RiskTip'),
    bar: { title: 'webapp.home.newComer.fundsAgreement', back: '/home/novice/buyMining' },
  },
  {
    path: 'agreement',
    screen: () => import('@screens/fund/Agreement'),
    bar: { title: 'zorbFunds.assetsAgreementTitle', back: '/home/novice/buyMining' },
  },
  {
    path: 'account/pledge',
    screen: () => import('@screens/fund/Pledge'),
    needsAccount: true,
    bar: { title: 'webapp.account.pledge', back: '/account' },
  },

  // Game
  {
    path: 'game',
    screen: () => import('@screens/game/Game'),
    bar: { title: 'webapp.game.title', back: '/account', right: { label: 'webapp.game.rules', to: '/rules' } },
  },
  { path: 'rules', screen: () => import('@screens/game/Rules'), bar: { title: 'webapp.game.rules', back: '/game' } },
  {
    path: 'tradeHistory',
    screen: () => import('@screens/game/TradeHistory'),
    needsAccount: true,
    bar: { title: 'webapp.game.historyRecord', back: '/game' },
  },
  {
    path: 'financeHistory',
    screen: () => import('@screens/game/FinanceHistory'),
    needsAccount: true,
    bar: { title: 'webapp.game.financeRecord', back: '/game' },
  },
  {
    path: 'account/walletGame',
    screen: () => import('@screens/gameWallet/GameWallet'),
    needsAccount: true,
    bar: { title: 'webapp.gameWallet.gameWallet', back: '/account' },
  },
  {
    path: 'account/wallet-Game-deposit',
    screen: () => import('@screens/gameWallet/GameWalletDepositModal'),
    needsAccount: true,
    bar: { title: 'webapp.account.flash.deposit', back: '/account/walletGame' },
  },
  {
    path: 'account/wallet-Game-withdraw',
    screen: () => import('@screens/gameWallet/GameWalletWithdrawModal'),
    needsAccount: true,
    bar: { title: 'webapp.account.flash.withdraw', back: '/account/walletGame' },
  },
  {
    path: 'account/wallet-Game-financial-record',
    screen: () => import('@screens/gameWallet/GameWalletFinancialRecord'),
    needsAccount: true,
    bar: { title: 'webapp.account.flash.financialRecord', back: '/account/walletGame' },
  },

  // Debit card
  {
    path: 'account/creditCard',
    screen: () => import('@screens/card/CreditCard'),
    needsAccount: true,
    bar: { title: 'webapp.account.creditCard', back: '/account' },
  },
  {
    path: 'account/credit-verified',
    screen: () => import('@screens/card/CreditVerified'),
    needsAccount: true,
    bar: { title: 'webapp.account.creditVerify.title', back: '/account' },
    children: [{ path: 'photos' }],
  },
  {
    path: 'account/credit-active',
    screen: () => import('@screens/card/CreditCardActive'),
    needsAccount: true,
    bar: { title: 'webapp.account.creditVerify.activeCard', back: '/account/creditCard' },
  },
  {
    path: 'account/credit-find-pwd',
    screen: () => import('@screens/card/FindCardPwd'),
    needsAccount: true,
    bar: { title: 'webapp.account.creditVerify.findPassword', back: '/account/creditCard' },
    children: [{ path: 'code' }],
  },
  {
    path: 'account/credit-bill-flow',
    screen: () => import('@screens/card/CreditCardBillFlow'),
    needsAccount: true,
    bar: { title: 'webapp.account.creditVerify.billFlow', back: '/account/creditCard' },
  },

  // Flash exchange and dividends
  {
    path: 'account/flashExchange',
    screen: () => import('@screens/flash/FlashExchange'),
    needsAccount: true,
    bar: { title: 'webapp.account.flash.flashWallet', back: '/account' },
  },
  {
    path: 'account/flash-financial-record',
    screen: () => import('@screens/flash/FlashFinancialRecord'),
    needsAccount: true,
    bar: { title: 'webapp.account.flash.financialRecord', back: '/account/flashExchange' },
  },
  {
    path: 'account/flash-deposit',
    screen: () => import('@screens/flash/FlashDepositModal'),
    needsAccount: { returnTo: '/account/flashExchange' },
    bar: { title: 'webapp.account.flash.deposit', back: '/account/flashExchange' },
  },
  {
    path: 'account/flash-withdraw',
    screen: () => import('@screens/flash/FlashWithdrawModal'),
    needsAccount: true,
    bar: { title: 'webapp.account.flash.withdraw', back: '/account/flashExchange' },
  },
  {
    path: 'account/zdvDividend',
    screen: () => import('@screens/flash/dividend/ZdvDividend'),
    needsAccount: true,
    bar: { title: 'webapp.zdvDividend.zdvDividend', back: '/account' },
  },
  {
    path: 'account/zdvFinalRecord',
    screen: () => import('@screens/flash/dividend/ZdvFinalRecords'),
    needsAccount: true,
    bar: { title: 'webapp.zdvDividend.financialRecord', back: '/account/zdvDividend' },
  },
  {
    path: 'account/buyDividend',
    screen: () => import('@screens/flash/dividend/BuyDividend'),
    bar: { title: 'webapp.zdvDividend.buyDividend', back: '/account/zdvDividend' },
  },
  {
    path: 'account/buyDiConfirm',
    screen: () => import('@screens/flash/dividend/BuyDividendConfirm'),
    needsAccount: { returnTo: '/account/zdvDividend' },
    bar: { title: 'webapp.zdvDividend.buy', back: '/account/buyDividend' },
  },
  {
    path: 'account/zdvOrder',
    screen: () => import('@screens/flash/dividend/ZdvOrder'),
    needsAccount: true,
    bar: { title: 'webapp.zdvDividend.myOrder', back: '/account/zdvDividend' },
  },
  {
    path: 'account/zdvRiskTip',
    screen: () => import('@screens/fund/RiskTip'),
    bar: { title: 'webapp.zdvDividend.fundsAgreement', back: '/account/buyDividend' },
  },
  {
    path: 'account/zdvAgreement',
    screen: () => import('@screens/fund/Agreement'),
    bar: { title: 'zorbFunds.assetsAgreementTitle', back: '/account/buyDividend' },
  },

  { path: 'encrypptMemoDemo', screen: () => import('@screens/developer/EncryptMemoDemo') },
]
