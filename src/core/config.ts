import { ChainConfig } from '@chainlib/ChainConfig'
import { type BuildSettings, isForSandbox } from './buildSettings'
import type { Locale } from './i18n/locales'

declare global {
  interface ImportMetaEnv extends BuildSettings {
    /** The version in package.json. */
    readonly VITE_VERSION?: string
  }
}

const env = import.meta.env

// Unit tests and benchmarks have no page.
const origin = typeof location === 'undefined' ? 'http://localhost' : location.origin
const socketOrigin = origin.replace(/^http/, 'ws')

function absolute(address: string, base = origin): string {
  return address.startsWith('/') ? base + address : address
}

/** The version that the services' latest one is compared with. */
export const appVersion = env.VITE_VERSION ?? ''

/** Also the root of the coins' pictures. */
const popularize = absolute(env.VITE_WEB_SITE ?? origin)

/** The maker's services: the root, and the path of each operation under it. */
export const apiConfig = {
  BASE: absolute(env.VITE_SERVICE_ROOT ?? `${popularize}/gateway`),
  popularize,
  LOGIN: '/api/btsaccount/login',
  VERSION: '/api/appVersion/currentVersion',
  REGISTERACCOUNT: '/api/btsaccount/create-acount',
  VALID_CODE_IMG: '/api/graph/base64/validCode',
  BTS_ACCOUNT: '/api/btsaccount/getbtsAccount',
  MINING_EARN: '/api/marketminingearn/list',
  MINING_SUPER_EARN: '/api/marketSuperiorEarn/list',
  HOLDTOKEN_EARN_RECORD: '/api/marketHoldtokenEarn/list',
  FUND_ACCOUNT_BALANCE: '/api/fund/account',
  FUND_BUY_HISTORY: '/api/fund/orderHistory',
  FUND_ORDER: '/api/fund/order',
  FUND_WITHDRAW: '/api/fund/withdrawApply',
  COMMISSON_RECORD: '/api/fund/commission/list',
  FUND_PRODUCT_LIST: '/api/fund/list',
  FUND_BUY: '/api/fund/buy',
  WALLET_ASSET: '/api/wallet/asset',
  SHARESCODE: '/api/btsaccount/shareCode',
  MY_TEAM: '/api/btsaccount/team',
  FUND_SELL: '/api/fund/sell',
  GET_VALID_CODE: '/api/getValidCode',
  BIND_MOBILE: '/api/btsaccount/bindMobile',
  BIND_EMAIL: '/api/btsaccount/bindEmail',
  REPORT_MINING_EARN: '/api/report/earn',
  MINING_DAY_DETAIL: '/api/report/mint/dayDetail',
  CONLLECT_HOLDTOKEM: '/api/report/holdToken/collect',
  COLLECT_HOLDTOKEN_DAYDETAIL: '/api/report/holdToken/dayDetail',
  COLLECT_HOLDTOKEN_HOLDTOKENTODAY: '/api/report/holdToken/holdTokenToday',
  AUTH_REAL_NAME: '/api/btsaccount/realName',
  country: '/api/getCountry',
  uploadImage: '/file/uploadImage',
  upload: '/file/upload',
  shares_poster: '/api/share/poster',
  announcement: '/api/sysArticle/announcement',
  articleDetail: '/api/sysArticle',
  FINANCIAL_RECORD: '/api/fund/account/transList',
  ADDRESSVALID: '/api/wallet/address/validator',
  fundpledge: '/api/fund/fundPledge/list',
  applyPledge: '/api/fund/pledge/apply',
  repaymentPledge: '/api/fund/pledge/repayment',
  getApplyStatus: '/api/userCardCertify/status',
  creditApply: '/api/userCardCertify/save',
  getBalance: '/api/btsaccount/getAccountBalance',
  assetSwapsList: '/api/thunderTransform/assetSwapsList',
  rechargeAddress: '/api/thunderTransform/rechargeAddress',
  withdrawLimit: '/api/thunderTransform/withdrawLimit',
  withdraw: '/api/thunderTransform/withdraw',
  balanceList: '/api/thunderTransform/balanceList',
  currentPeriodsInfo: '/api/thunderTransform/currentPeriodsInfo',
  currentAssetList: '/api/thunderTransform/currentAssetList',
  accountBill: '/api/thunderTransform/accountBill',
  lastTermPeriodsInfo: '/api/thunderTransform/lastTermPeriodsInfo',
  creditCardInfo: '/api/debitcard/info',
  getSecurityQuestion: '/api/debitcard/getSecurityQuestion',
  setAnswerAndPwd: '/api/debitcard/setAnswerAndPwd',
  listAccountSecurityQuestion: '/api/debitcard/listAccountSecurityQuestion',
  setCardPin: '/api/debitcard/setCardPin',
  pageTransactionHistory: '/api/debitcard/pageTransactionHistory',
  defaultLanguage: '/api/language/default',
  rmcBalance: '/api/rmc/balance',
  rmcPageHistory: '/api/rmc/pageHistory',
  rmcRechargeAddress: '/api/rmc/rechargeAddress',
  rmcWithdraw: '/api/rmc/withdraw',
  rmcLimit: '/api/rmc/limit',
  rmcFetch: '/api/rmc/fetch',
  gameServerTime: '/api/game/getServerTime',
  gameAccount: '/api/game/account',
  /** Followed by "1min" or "5min". */
  gameTick: '/api/game/tick/btcusdt',
  gameCurrent: '/api/game/trade/current',
  gameHolder: '/api/game/trade/holder',
  gameTradeHistory: '/api/game/trade/history',
  gameNotify: '/api/game/notify',
  gameSubmitOrder: '/api/game/submitOrder',
  gameWithdraw: '/api/game/withdrawApply',
  gameTransList: '/api/game/account/transList',
  isCreateOrder: '/api/marketorderlimit/isCreateOrder',
  isWithdraw: '/api/accountlimit/isWithdraw',
  checkHasCardCertify: '/api/userCardCertify/checkHasCardCertify',
  zdvListHistory: '/api/zdvOrder/listHistory',
  zdvListNow: '/api/zdvOrder/listNow',
  zdvProductList: '/api/zdvProduct/list',
  buyZDV: '/api/zdvOrder/order/buy',
  zdvWithdraw: '/api/zdvProduct/withdraw',
  loginCheck: '/api/btsaccount/loginCheck',
} as const

/** The partner's exchange gateway. */
export const baseUrl = absolute(env.VITE_PARTNER_ROOT ?? '/partner')
/** The partner's configuration and banner calls. */
export const DravoGatewayAPIs = { BASE: absolute(env.VITE_PARTNER_API ?? `${baseUrl}/v2`) } as const

export const faucet = absolute(env.VITE_FAUCET ?? '/faucet')
export const priceQuotes = absolute(env.VITE_PRICE_QUOTES ?? '/quotes')
export const priceStream = absolute(env.VITE_PRICE_STREAM ?? '/quotes/stream', socketOrigin)
export const mobileSite = absolute(env.VITE_MOBILE_SITE ?? origin)
export const supportChat = env.VITE_SUPPORT_CHAT || undefined

export const serviceMemoPublicKey = env.VITE_SERVICE_MEMO_KEY ?? 'BTS5nfWKdyCDXsibPW6GZPCegSH6pG6Fyk8bGpJ6wAYUeV1hCsqpL'

export const serviceUtcOffset = env.VITE_SERVICE_UTC_OFFSET ?? '+08:00'

/** Only builds for the sandbox have test assets and a test account by default. */
export const testPrefix = env.VITE_TEST_PREFIX ?? (isForSandbox(env) ? 'SANDBOX.' : '')
export const testAccount = {
  name: env.VITE_TEST_ACCOUNT ?? (isForSandbox(env) ? 'harbor-7' : ''),
  memoPublicKey: env.VITE_TEST_ACCOUNT_MEMO_KEY ?? 'BTS6k9BL5hbhjwrvEJXkw9EjXBcQ1dD9ZsAzQmXzxdTc9uyN8Wdco',
} as const

interface NodeRow {
  /** Name in the list of nodes that the app chooses from. It uses a node without one only if the user selects it. */
  readonly text?: string
  /** Name in the list that the user chooses from, beside the flag of a language. */
  readonly label: string
  readonly flag: Locale
}

const nodeRows: readonly NodeRow[] = [
  { text: 'Chain - HangZhou', label: 'Hongkong', flag: 'hant' },
  { text: 'Chain - Hongkong', label: 'Canada', flag: 'en' },
  { text: 'Chain - Hohehot', label: 'Harbor', flag: 'zh' },
  { text: 'Chain - Taiwang', label: 'Japan', flag: 'jp' },
  { text: 'Chain - Taiwang', label: 'Chain', flag: 'ko' },
  { text: 'Chain - HongKong', label: 'dravo', flag: 'id' },
  { label: 'testnet', flag: 'en' },
]
const nodeAddresses = (env.VITE_NODES ?? '/ws/1,/ws/2,/ws/3,/ws/4,/ws/5,/ws/6,/ws/7').split(',')

export interface ChainNodeEntry extends NodeRow {
  readonly url: string
}

/** The chain nodes, in the order of their list. A first start takes the one that answers first. */
export const nodes: readonly ChainNodeEntry[] = nodeRows.flatMap((row, index) => {
  const address = nodeAddresses[index]?.trim()
  return address ? [{ ...row, url: absolute(address, socketOrigin) }] : []
})

/** Id of the chain. The sandbox serves it too. A node of another chain is used only if the user picks it. */
export const chainId = env.VITE_CHAIN_ID || ChainConfig.networks.Main.chain_id

export const CHAIN_ASSET_ID = '1.3.0'

/** The assets that the maker's products are paid in, by their short names. */
export const productAssets = {
  USDT: { id: '1.3.4344', symbol: 'ZORB.USDT' },
  ZTK: { id: '1.3.4346', symbol: 'ZORB.ZTK' },
  /** The two locked variants of ZTK. */
  ZTK1: { id: '1.3.4347', symbol: 'ZORB.ZTK1' },
  ZTK2: { id: '1.3.4348', symbol: 'ZORB.ZTK2' },
  ZDV: { id: '1.3.4354', symbol: 'ZORB.ZDV' },
  RMC: { id: '1.3.5386', symbol: 'ZORB.RMC' },
} as const
const { USDT, ZTK, ZTK1, ZTK2, ZDV } = productAssets

/**
 * The first one is the wish for the fee of a new password, the others are not used: `chooseFees` finds the asset in which the
 * payer can pay.
 */
export const feeAsset = [ZDV.id, CHAIN_ASSET_ID, USDT.id, ZTK.id] as const
/** The wish for the fees of payments and orders. An account that cannot pay in it pays in another asset. */
export const defaultFeeAsset = [ZDV.id] as const
/** The assets that can be paid into the fund, in the order in which its account lists them. */
export const defaultFundDepositAsset = [ZTK.id, ZTK1.id, ZTK2.id] as const
/** The platform's own assets, in the order in which they are shown. */
export const defaultPlatAsset = [
  'ZORB.ZDV',
  'ZORB.ZTK',
  'ZORB.ZTK1',
  'ZORB.BTC',
  'ZORB.ETH',
  'BTS',
  'ZORB.USDT',
  'ZORB.BCH',
  'ZORB.ETC',
  'ZORB.RMC',
] as const

/** The account that receives every payment into the maker's services. */
export const gatewayAccount = { name: 'zorb-main', id: '1.2.1066088' } as const
