import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { asMarkup } from './asMarkup'
import { isLocale } from './locales'
import { text as readText } from './text'
import { textReader } from './textReader'

const first = { part: '<b>{part} & $&</b>' }

beforeEach(() => vi.resetModules())
afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** The modules of an app that has just started. Their first screen uses the common texts only. */
async function freshStart() {
  const { IntlActions } = await import('./IntlActions')
  const { IntlStore } = await import('./IntlStore')
  const { common } = await import('./texts/common')
  return { IntlActions, IntlStore, common, ...(await import('./text')), ...(await import('./format')) }
}

/** Loads the module of a screen with texts of its own, as a route does. */
async function openScreen() {
  const { withTexts } = await import('./withTexts')
  const { trade } = await import('./texts/trade')
  const { textsOf } = await import('./textsOf')
  return { trade, open: () => withTexts(Promise.resolve().then(() => textsOf(trade).text)) }
}

/** Answers of `load` that wait. */
function hold() {
  let release = () => {}
  const answer = new Promise<Record<string, string>>(resolve => {
    release = () => resolve({ btn_cancel: 'Late', 'exchange.total': 'Late' })
  })
  return { answer, release: () => release() }
}

test('values are inserted into a text unchanged, and into markup escaped', async () => {
  const { text, markup } = await freshStart()
  expect(text('app.bad_address_part', first)).toBe('“<b>{part} & $&</b>”不能作为名称使用，请检查您的输入。')
  expect(markup('app.bad_address_part', first)).toContain('“&lt;b&gt;{part} &amp; $&amp;&lt;/b&gt;”')
})

test('both notations of a placeholder are replaced', () => {
  const read = textReader(() => '%(part)s, {part}, {other}', asMarkup)
  expect(read('any', { part: '7 & 8' })).toBe('7 &amp; 8, 7 &amp; 8, {other}')
})

test('a wrong key, a key of a table that is not named, a missing value and a wrong value do not compile', () => {
  const mistakes = () => [
    // @ts-expect-error
    readText('app.clsoe'),
    // @ts-expect-error
    readText('exchange.total'),
    // @ts-expect-error
    readText('app.bad_address_part'),
    // @ts-expect-error
    readText('app.bad_address_part', { prat: 'x' }),
    // @ts-expect-error
    readText('app.close', { part: 'x' }),
  ]
  expect(mistakes).toBeTypeOf('function')
})

test('switching the language changes texts, dates and the lang attribute', async () => {
  const documentElement = { lang: 'zh-CN' }
  vi.stubGlobal('document', { documentElement })
  const { IntlActions, IntlStore, text, dateText } = await freshStart()
  const listener = vi.fn()
  IntlStore.listen(() => listener(text('btn_cancel')))
  await IntlActions.switchLocale('jp')
  expect(listener).toHaveBeenCalledExactlyOnceWith('キャンセル')
  expect(documentElement.lang).toBe('jp')
  expect(IntlStore.getState().currentLocale).toBe('jp')
  expect(dateText(new Date(2024, 5, 9, 14, 5, 6), 'full')).toBe('2024年6月9日 14:05:06')
})

test('a screen opens in the current language, and changes when another one is chosen', async () => {
  const { IntlActions } = await freshStart()
  await IntlActions.switchLocale('en')
  const text = await (await openScreen()).open()
  expect(text('exchange.total')).toBe('You pay')
  await IntlActions.switchLocale('ko')
  expect([text('exchange.total'), text('btn_cancel')]).toEqual(['지불 수량', '취소'])
})

test('a screen whose texts do not arrive opens in Chinese, and changes when they do', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockReturnValue()
  const { IntlActions, IntlStore } = await freshStart()
  await IntlActions.switchLocale('en')
  const { trade, open } = await openScreen()
  const { answer, release } = hold()
  vi.spyOn(trade, 'load').mockRejectedValueOnce(new TypeError('Failed to fetch')).mockReturnValue(answer)
  const opening = open()
  await vi.advanceTimersByTimeAsync(6_000)
  const text = await opening
  expect(text('exchange.total')).toBe('支付')
  release()
  await vi.waitFor(() => expect(text('exchange.total')).toBe('Late'))
  expect(IntlStore.getState().currentLocale).toBe('en')
})

test('the start does not wait for a language that does not arrive', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockReturnValue()
  const { IntlActions, common, text } = await freshStart()
  const { answer, release } = hold()
  vi.spyOn(common, 'load').mockReturnValue(answer)
  const start = IntlActions.resumeLocale('en')
  await vi.advanceTimersByTimeAsync(3_000)
  await start
  expect(text('btn_cancel')).toBe('取消')
  release()
  await vi.waitFor(() => expect(text('btn_cancel')).toBe('Late'))
})

test('the last of several quick choices is used, however long the others take', async () => {
  const { IntlActions, IntlStore, common } = await freshStart()
  const { answer, release } = hold()
  vi.spyOn(common, 'load').mockReturnValueOnce(answer)
  const slow = IntlActions.switchLocale('en')
  await IntlActions.switchLocale('ko')
  release()
  await slow
  expect(IntlStore.getState().currentLocale).toBe('ko')
})

test("the services' default is used until the user has chosen", async () => {
  const { IntlActions, IntlStore } = await freshStart()
  await IntlActions.suggestLocale('id')
  expect(IntlStore.getState().currentLocale).toBe('id')
  await IntlActions.switchLocale('vn')
  await IntlActions.suggestLocale('en')
  expect(IntlStore.getState().currentLocale).toBe('vn')
})

test('a language that cannot be loaded changes nothing', async () => {
  const { IntlActions, IntlStore, common } = await freshStart()
  vi.spyOn(common, 'load').mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await expect(IntlActions.switchLocale('vn')).rejects.toThrow('加载失败，请检查网络后重试。')
  expect(IntlStore.getState().currentLocale).toBe('zh')
  await IntlActions.suggestLocale('id')
  expect(IntlStore.getState().currentLocale).toBe('id')
})

test('only the seven codes are languages', () => {
  expect(['hant', 'fr', 'toString', '', undefined, 7].filter(isLocale)).toEqual(['hant'])
})
