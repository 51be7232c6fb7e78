import { expect, test } from 'vitest'
import { locales } from './locales'
import { chinese } from './texts/zh'

/** Where a key stands: the longest beginning counts. */
const BEGINNINGS: Readonly<Record<string, string>> = {
  account: 'webapp.account. zorbVerify.',
  app: 'app. btn_ message_ settings_ settings. webapp.navigation. webapp.setting. webapp.publicTips.',
  card: 'webapp.account.creditVerify.',
  flash: 'webapp.account.flash. webapp.zdvDividend.',
  fund: 'webapp.home.newComer. zorbFunds.',
  game: 'webapp.game. webapp.gameWallet.',
  gateway: 'webapp.wallet. gateway.',
  home: 'webapp.home. webapp.c2c. zorbHome.',
  trade:
    'transaction_ transaction. operation_ lastOperation_ proposal_ proposal. block_ assets_ explorer_ explorer. index_ ' +
    'markets_ zorb_markets. exchange. tooltip. webapp.exchanging. webapp.deal. webapp.order.',
  wallet:
    'wallet_ wallet. account_ account. transfer_ transfer. balance_ scan_ zorbReg. zorbPersonal. ' +
    'webapp.login. webapp.loginOut. webapp.certification.',
}

function familyOf(key: string): string | undefined {
  const fitting = Object.entries(BEGINNINGS).flatMap(([family, beginnings]) =>
    beginnings
      .split(' ')
      .flatMap(beginning => (key.startsWith(beginning) ? [{ family, length: beginning.length }] : [])),
  )
  return fitting.sort((a, b) => b.length - a.length)[0]?.family
}

const files = import.meta.glob<Record<string, Record<string, string>>>('./texts/*/*.ts', { eager: true })
const placeholders = (text: string) => (text.match(/\{[^{}]+\}|%\([^()]+\)s/g) ?? []).sort()

test('every key stands in the file of its beginning', () => {
  const misplaced = Object.entries(files).flatMap(([path, exports]) => {
    const family = /(\w+)\.ts$/.exec(path)?.[1]
    return family === 'index' ? [] : Object.keys(exports[family ?? ''] ?? {}).filter(key => familyOf(key) !== family)
  })
  expect(misplaced).toEqual([])
})

test.each(Object.entries(locales))('%s has the placeholders of the Chinese texts', async (_, { load }) => {
  const texts: Readonly<Record<string, string>> = await load()
  const different = Object.entries<string>(chinese).filter(
    ([key, text]) => placeholders(texts[key] ?? '').join() !== placeholders(text).join(),
  )
  expect(different).toEqual([])
})

test.each(['en', 'id', 'vn'] as const)('no Chinese character stands in a text of "%s"', async code => {
  const texts = Object.entries(await locales[code].load())
  const left = texts.filter(
    ([key, text]) => /\p{Script=Han}/u.test(text) && !key.startsWith('webapp.account.language.'),
  )
  expect(left).toEqual([])
})
