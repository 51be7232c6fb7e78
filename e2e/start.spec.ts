import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'

const address = '/#/account/language'
const heading = { zh: '切换语言', en: 'Language', ko: '언어 변경' }

test.describe('a phone set to Korean', () => {
  test.use({ locale: 'ko-KR' })

  test('speaks Korean, and keeps the language that the user chooses instead', async ({ page }) => {
    await page.goto(address)
    await expect(page.getByRole('heading', { name: heading.ko })).toBeVisible()
    await page.getByText('English').click()
    await expect(page.getByRole('heading', { name: heading.en })).toBeVisible()
    await page.reload()
    await expect(page.getByRole('heading', { name: heading.en })).toBeVisible()
    await expectAccessible(page)
  })
})

test('speaks the language of the phone until the services name another', async ({ page, world }) => {
  const path = '/api/language/default'
  await world.control('endpoint.disturb', { path, do: 'hang' })
  await page.addInitScript(() => {
    const seen = new Set<string>()
    Object.assign(globalThis, { seen })
    new MutationObserver(() => {
      const heading = document.querySelector('h1')?.textContent
      if (heading) seen.add(heading)
    }).observe(document, { subtree: true, childList: true, characterData: true })
  })
  await page.goto(address)
  await expect(page.getByRole('heading', { name: heading.en })).toBeVisible()
  await world.control('endpoint.disturb', { path, do: 'answer', body: { code: '1', data: 'ko' } })
  await expect(page.getByRole('heading', { name: heading.ko })).toBeVisible()
  expect(await page.evaluate('[...seen]')).toEqual([heading.en, heading.ko])
})

for (const trouble of ['refuse', 'cut'] as const)
  test(`speaks the language of the phone when the services ${trouble}`, async ({ page, world }) => {
    await world.control('endpoint.disturb', { path: '/api/language/default', do: trouble })
    const asked = page.waitForRequest(/language\/default/)
    await page.goto(address)
    await (await asked).response()
    await expect(page.getByRole('heading', { name: heading.en })).toBeVisible()
  })

test('starts again after every record in local storage was broken', async ({ page }) => {
  await page.goto(address)
  await expect(page.getByRole('heading', { name: heading.en })).toBeVisible()
  for (const odd of ['{"Hot":null,"apiServer":[null],"unit":{}}', '[null]', 'no JSON']) {
    await page.waitForFunction(() => localStorage.getItem('_vantrix_wallet__exchangeMarket') !== null)
    await page.evaluate(value => {
      for (const name of Object.keys(localStorage)) localStorage.setItem(name, value)
    }, odd)
    await page.reload()
    await expect(page.getByRole('heading', { name: heading.en })).toBeVisible()
  }
})

test('the host page lets nothing in but the app', async ({ page }) => {
  await page.goto(address)
  const blocked = page.evaluate(
    () =>
      new Promise(resolve => addEventListener('securitypolicyviolation', event => resolve(event.effectiveDirective))),
  )
  await page.evaluate(() => {
    const script = document.createElement('script')
    script.textContent = 'document.title = "taken over"'
    document.head.append(script)
  })
  expect(await blocked).toBe('script-src-elem')
  await expect(page).toHaveTitle('Zorb Tessel')
  // Translators of browsers look for these.
  await expect(page.locator('html')).toHaveAttribute('translate', 'no')
  await expect(page.locator('meta[name=google]')).toHaveAttribute('content', 'notranslate')
})
