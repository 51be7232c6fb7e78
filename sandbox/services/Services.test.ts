import { expect, test } from 'vitest'
import type { ServiceRequest } from '../peers.ts'
import { Services } from './Services.ts'

function ask(path: string, wishes: Partial<ServiceRequest> = {}) {
  return new Services().answer({ method: 'GET', path, query: {}, headers: {}, body: '', ...wishes })?.body
}

test.each([
  ['en-GB,en;q=0.9', 'en'],
  ['fr, ko;q=0.4, ja;q=0.8', 'jp'],
  ['zh-CN', 'zh'],
  ['zh-TW,zh;q=0.9', 'hant'],
  ['zh-Hant-HK', 'hant'],
  ['vi;q=0, id', 'id'],
  ['fr-FR', 'zh'],
  [undefined, 'zh'],
])('a phone that prefers %s is offered %s', (wish, language) => {
  const headers = wish === undefined ? {} : { 'accept-language': wish }
  expect(ask('/api/language/default', { headers })).toEqual({ code: '1', msg: '', data: language })
})

test('each kind of phone hears of its own newest app', () => {
  for (const [deviceOS, shop] of Object.entries({ '01': 'ios', '02': 'android' }))
    expect(ask('/api/appVersion/currentVersion', { query: { deviceOS } })).toMatchObject({
      code: '1',
      data: { version: '1.1.5', updateFlag: '02', downloadUrl: expect.stringContaining(shop) },
    })
  expect(ask('/api/appVersion/currentVersion')).toMatchObject({ code: '0', data: null })
})
