import { expect, TestWorld, test } from './fixtures'

test('what a test does to its world no other world sees', async ({ browser, page, request, world }) => {
  await world.control('endpoint.disturb', {
    path: '/api/language/default',
    do: 'answer',
    body: { code: '1', msg: '', data: 'vn' },
  })
  const neighbour = await browser.newContext({ locale: 'ko-KR' })
  const otherWorld = new TestWorld(`${world.name}-neighbour`, request)
  await otherWorld.enter(neighbour)
  const other = await neighbour.newPage()
  await Promise.all([page, other].map(each => each.goto('/#/account/language')))
  await expect(page.getByRole('heading', { name: 'Đổi ngôn ngữ' })).toBeVisible()
  await expect(other.getByRole('heading', { name: '언어 변경' })).toBeVisible()
  await neighbour.close()
  await otherWorld.control('world.reset')
})
