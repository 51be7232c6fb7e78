import { expect, test } from 'vitest'
import { locales } from './locales'
import type { Texts } from './textTable'

/** The file of a key: the longest beginning counts. Titles of screens stand in titles.ts. */
const BEGINNINGS: Readonly<Record<string, string>> = {
  // Not the label of the link to it, "zorbFunds.assetsAgreement".
  agreement: [1, 2, 3, 4, 5, 6, 7, 8, 9].map(digit => `zorbFunds.assetsAgreement${digit}`).join(' '),
  account: 'webapp.account. webapp.loginOut. webapp.certification.tips2 zorbVerify. zorbPersonal.auditing',
  app: 'app. btn_ message_ settings_ settings. webapp.navigation. webapp.setting. webapp.publicTips.',
  card: 'webapp.account.creditVerify.',
  flash: 'webapp.account.flash. webapp.zdvDividend.',
  fund: 'webapp.home.newComer. zorbFunds.',
  game: 'webapp.game. webapp.gameWallet.',
  gameRules: 'webapp.game.rule.',
  gateway: 'webapp.wallet. gateway.',
  home: 'webapp.home. zorbHome.',
  c2c: 'webapp.c2c.',
  about: 'webapp.login.aboutWallet webapp.account.aboutUs. webapp.home.digInfo.',
  reports: 'webapp.home.banner. webapp.home.broadcasts. zorbHome.officialAnnounce',
  riskTip: 'zorbFunds.fundsAgreement',
  keys:
    'keys. account.wif_warning account_active_key account_keysview account_memo_key account_owner_key account_wif_key ' +
    'wallet_accountPrivateKey wallet_backup_ wallet_backupDescription wallet_confirmDelete wallet_createCatch ' +
    'wallet_importBackup_ wallet_importBackupDes wallet_importKey_ wallet_mustBeLTM wallet_select',
  trade:
    'transaction_ transaction. operation_ lastOperation_ proposal_ proposal. block_ assets_ explorer_ explorer. index_ ' +
    'markets_ zorb_markets. exchange. tooltip. webapp.exchanging. webapp.deal. webapp.order.',
  wallet:
    'wallet_ wallet. account_ account. transfer_ transfer. balance_ scan_ zorbReg. zorbPersonal. ' +
    'webapp.login. webapp.certification.',
}

function familyOf(key: string): string | undefined {
  const fitting = Object.entries(BEGINNINGS).flatMap(([family, beginnings]) =>
    beginnings
      .split(' ')
      .flatMap(beginning => (key.startsWith(beginning) ? [{ family, length: beginning.length }] : [])),
  )
  return fitting.sort((a, b) => b.length - a.length)[0]?.family
}

/** Each file of each language by its path, "./texts/en/trade.ts". */
const files = new Map(
  Object.entries(import.meta.glob<Record<string, Texts>>('./texts/*/*.ts', { eager: true })).flatMap(
    ([path, exported]): [string, Texts][] =>
      path.endsWith('/common.ts') ? [] : [[path, Object.assign({}, ...Object.values(exported))]],
  ),
)
const chineseFiles = [...files].filter(([path]) => path.startsWith('./texts/zh/'))
const chineseKeys = chineseFiles.flatMap(([, texts]) => Object.keys(texts))
const placeholders = (text: string) => (text.match(/\{[^{}]+\}|%\([^()]+\)s/g) ?? []).sort().join()

test('every key is in the file of its prefix', () => {
  const misplaced = chineseFiles.flatMap(([path, texts]) =>
    path.endsWith('/titles.ts') ? [] : Object.keys(texts).filter(key => !path.endsWith(`/${familyOf(key)}.ts`)),
  )
  expect(misplaced).toEqual([])
})

test('no key is in two files', () => {
  expect(chineseKeys.filter((key, index) => chineseKeys.indexOf(key) !== index)).toEqual([])
})

test.each(Object.keys(locales))('%s has every file, with the placeholders of the Chinese texts', code => {
  const different = chineseFiles.flatMap(([path, texts]) => {
    const translated = files.get(path.replace('/zh/', `/${code}/`))
    if (!translated) return [path]
    return Object.entries(texts)
      .filter(([key, text]) => placeholders(translated[key] ?? '') !== placeholders(text))
      .map(([key]) => key)
  })
  expect(different).toEqual([])
})

test.each(['en', 'id', 'vn'])('the texts of "%s" contain no Chinese characters', code => {
  const left = [...files]
    .filter(([path]) => path.startsWith(`./texts/${code}/`))
    .flatMap(([, texts]) => Object.entries(texts))
    .filter(([key, text]) => /\p{Script=Han}/u.test(text) && !key.startsWith('webapp.account.language.'))
  expect(left).toEqual([])
})

test.each(['zh', 'hant', 'jp', 'ko'])('the texts of "%s" contain no English sentences', code => {
  const left = [...files]
    .filter(([path]) => path.startsWith(`./texts/${code}/`))
    .flatMap(([, texts]) => Object.entries(texts))
    .filter(
      ([key, text]) =>
        /[a-z]{3,} [a-z]{2,}/i.test(text.replace('Zorb Tessel', '')) && !key.startsWith('webapp.account.language.'),
    )
  expect(left).toEqual([])
})
