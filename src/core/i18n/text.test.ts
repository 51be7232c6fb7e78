import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { TextTable } from './keys'
import { chinese } from './texts/zh'

const first = { part: '<b>{part} & $&</b>' }

beforeEach(() => vi.resetModules())
afterEach(() => vi.unstubAllGlobals())

async function freshStart() {
  const { IntlActions } = await import('./IntlActions')
  const { IntlStore } = await import('./IntlStore')
  const { locales } = await import('./locales')
  return { IntlActions, IntlStore, locales, ...(await import('./text')), ...(await import('./format')) }
}

test('values go into a text as they are, and escaped into markup', async () => {
  const { text, markup } = await freshStart()
  expect(text('app.bad_address_part', first)).toBe('“<b>{part} & $&</b>”不能作为名称使用，请检查您的输入。')
  expect(markup('app.bad_address_part', first)).toContain('“&lt;b&gt;{part} &amp; $&amp;&lt;/b&gt;”')
})

test('both notations of a placeholder take the value of that name', async () => {
  const { textReader } = await import('./textReader')
  const table: TextTable = { ...chinese, 'app.bad_address_part': '%(part)s, {part}, {other}' }
  expect(textReader(table, String)('app.bad_address_part', { part: 7 })).toBe('7, 7, {other}')
})

test('a wrong key, a missing value and a wrong value do not compile', async () => {
  const { text } = await freshStart()
  const mistakes = () => [
    // @ts-expect-error
    text('app.clsoe'),
    // @ts-expect-error
    text('app.bad_address_part'),
    // @ts-expect-error
    text('app.bad_address_part', { prat: 'x' }),
    // @ts-expect-error
    text('app.close', { part: 'x' }),
  ]
  expect(mistakes).toBeTypeOf('function')
})

test('the language changes at once for everybody, the page included', async () => {
  const documentElement = { lang: 'zh-CN' }
  vi.stubGlobal('document', { documentElement })
  const { IntlActions, IntlStore, text, dateText } = await freshStart()
  const heard = vi.fn()
  IntlStore.listen(() => heard(text('btn_cancel')))
  await IntlActions.switchLocale('jp')
  expect(heard).toHaveBeenCalledExactlyOnceWith('キャンセル')
  expect(documentElement.lang).toBe('jp')
  expect(IntlStore.getState().currentLocale).toBe('jp')
  expect(dateText(new Date(2024, 5, 9, 14, 5, 6), 'full')).toBe('2024年6月9日 14:05:06')
})

test('of several quick choices the last one wins, however long the others take', async () => {
  const { IntlActions, IntlStore, locales } = await freshStart()
  const english = await locales.en.load()
  let arrive = () => {}
  vi.spyOn(locales.en, 'load').mockReturnValue(
    new Promise(resolve => {
      arrive = () => resolve(english)
    }),
  )
  const slow = IntlActions.switchLocale('en')
  await IntlActions.switchLocale('ko')
  arrive()
  await slow
  expect(IntlStore.getState().currentLocale).toBe('ko')
})

test("the services' default counts until the user has chosen", async () => {
  const { IntlActions, IntlStore } = await freshStart()
  await IntlActions.suggestLocale('id')
  expect(IntlStore.getState().currentLocale).toBe('id')
  await IntlActions.switchLocale('vn')
  await IntlActions.suggestLocale('en')
  expect(IntlStore.getState().currentLocale).toBe('vn')
})

test('a language that cannot be loaded leaves the old one, and says what to do', async () => {
  const { IntlActions, IntlStore, locales } = await freshStart()
  vi.spyOn(locales.vn, 'load').mockRejectedValue(new TypeError('Failed to fetch'))
  await expect(IntlActions.switchLocale('vn')).rejects.toThrow('无法加载该语言，请检查网络后重试。')
  expect(IntlStore.getState().currentLocale).toBe('zh')
})

test('only the seven codes are languages', async () => {
  const { isLocale } = await import('./locales')
  expect(['hant', 'fr', 'toString', '', undefined, 7].filter(isLocale)).toEqual(['hant'])
})
