/*
 * Tests the home page's figures and announcements through whole requests to a fresh world, without
 * a login.
 */
import { beforeEach, expect, test } from 'vitest'
import { World } from '../../world.ts'
import { send } from '../testPhone.ts'

/**
 * Made anew for each test and ended after it by the function that `beforeEach` returns.
 */
let world: World
beforeEach(() => {
  world = new World('home page')
  return () => world.end()
})

/**
 * The query asks for Chinese while the header names another language, so the tests show that the
 * header decides.
 */
function read(path: string, language = 'en') {
  const headers = { 'accept-language': language }
  return send(world, { path, query: { lang: 'zh_CN', token: 'null' }, headers })
}

test('figures need no session', () => {
  expect(read('/api/report/holdToken/collect').data).toEqual({ todayEarnBtc: 0.03817254, yestDayEarnBtc: 0.04126901 })
  expect(read('/api/report/mint/dayDetail')).toMatchObject({
    code: '1',
    data: Array(5).fill({ miningDate: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) }),
  })
})

test('announcements come in the language of the browser', () => {
  const list = read('/api/sysArticle/announcement', 'ja').data
  expect(list).toContainEqual({ id: 1046, title: 'ETC の入金と出金に対応しました' })
  expect(read('/api/sysArticle/1046')).toMatchObject({
    code: '1',
    data: { publishDate: expect.stringMatching(/^[\d-]{10} [\d:]{8}$/), description: expect.stringContaining('<b>') },
  })
  // No article has the id 1, so the refusal arrives with code 0 and no data.
  expect(read('/api/sysArticle/1')).toMatchObject({ code: '0', data: null })
})
