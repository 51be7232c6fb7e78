import { expectAccessible } from './expectAccessible'
import { expect, test } from './fixtures'
import { logIn } from './logIn'
import { lookOf, uprightPhoto } from './photos'

/** Has bound nothing. */
const tide = { account: 'tide-runner-5', password: 'busy-market-70' }

test.use({ locale: 'en-US' })

test('the services get the application as the screen shows it, and decide it', async ({ page, world }) => {
  await logIn(page, tide)
  await page.goto('/#/account/certification/verified')
  await expect(page.getByLabel('Country or region')).toHaveValue('1')
  await page.getByRole('button', { name: 'Next' }).click()
  await expect(page.getByRole('alert')).toHaveText([
    'Enter your name',
    'Enter the document number',
    'Fill in this field',
    'Fill in this field',
  ])
  await expect(page.getByLabel('Full name')).toBeFocused()
  await expectAccessible(page)

  await page.getByLabel('Document type').selectOption('Identity card')
  await page.getByLabel('Country or region').selectOption('United Kingdom(英国)')
  await page.getByLabel('Full name').fill(' Ana  María López ')
  await page.getByLabel('Document number').fill('G 1234567')
  await page.getByLabel('Female').check()
  await page.getByLabel('Occupation').fill('tea dealer')
  await page.getByLabel('Address').fill('12 Harbour Road')
  await page.getByRole('button', { name: 'Next' }).click()

  const submit = page.getByRole('button', { name: 'Submit' })
  const pickers = page.getByRole('button', { name: /^Choose photo/ })
  const pick = async (colour: string) => {
    const chooser = page.waitForEvent('filechooser')
    await pickers.first().click()
    await (await chooser).setFiles(await uprightPhoto(page, colour))
  }
  for (const [place, colour] of ['red', 'lime', 'white'].entries()) {
    await pick(colour)
    await expect(page.locator('section img')).toHaveCount(place + 1)
  }
  await expectAccessible(page)
  await page.getByRole('button', { name: 'Remove photo: You with your document' }).click()
  await submit.click()
  await expect(page.getByText('Add all three photos first')).toBeVisible()
  await pick('yellow')
  await expect(page.locator('section img')).toHaveCount(3)

  const sent = page.waitForRequest(/realName/)
  await submit.click()
  expect((await sent).postData()).not.toMatch(/Ana|1234567|Harbour/)
  await expect(submit).toHaveAttribute('aria-busy', 'true')
  const application = await world.control('services.application', { account: tide.account })
  expect(application).toMatchObject({
    country: '192',
    idType: '2',
    realName: 'Ana María López',
    idNumber: 'G 1234567',
    sex: 'F',
    career: 'teadealer',
    address: '12HarbourRoad',
  })
  const looks = { idHandImage: '#ff0', idFrontImage: '#0f0', idBackImage: '#fff' }
  for (const [name, colour] of Object.entries(looks))
    expect(await lookOf(page, application?.[name] ?? '')).toBe(`200 400 ${colour} #00f`)
})
