import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, type TestWorld, test } from './fixtures'
import { inEveryLanguage } from './language'
import { logIn, pebble } from './logIn'
import { lookOf, uprightPhoto } from './photos'

/** An account without a bound contact. */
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
  await expect(page.getByRole('heading', { level: 1 })).toBeFocused()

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
  await expectBriefly(page, /Add all three photos first/, () => submit.click())
  // Some browsers return noise in place of pictures.
  await page.evaluate(() => {
    const { prototype } = CanvasRenderingContext2D
    const { getImageData } = prototype
    prototype.getImageData = () => {
      prototype.getImageData = getImageData
      return new ImageData(new Uint8ClampedArray([17, 204, 96, 41]), 1)
    }
  })
  await pick('yellow')
  await expect(page.getByText('The browser does not let this app read photos')).toBeVisible()
  await expect(page.locator('section img')).toHaveCount(2)
  await pick('yellow')
  await expect(page.locator('section img')).toHaveCount(3)
  await page.goBack()
  await expect(page.getByLabel('Occupation')).toHaveValue('teadealer')
  await page.getByRole('button', { name: 'Next' }).click()
  await expect(page.locator('section img')).toHaveCount(3)

  const sent = page.waitForRequest(/realName/)
  await submit.click()
  expect((await sent).postData()).not.toMatch(/Ana|G 1234567|Harbour/)
  await expect(submit).toHaveAttribute('aria-busy', 'true')
  const stored = () => world.control('services.application', { account: tide.account })
  await expect.poll(stored).toMatchObject({
    country: '192',
    idType: '2',
    realName: 'Ana María López',
    idNumber: 'G 1234567',
    sex: 'F',
    career: 'teadealer',
    address: '12HarbourRoad',
  })
  const application = await stored()
  const looks = { idHandImage: '#ff0', idFrontImage: '#0f0', idBackImage: '#fff' }
  for (const [name, colour] of Object.entries(looks))
    expect(await lookOf(page, application?.[name] ?? '')).toBe(`200 400 ${colour} #00f`)

  await expect(page).toHaveURL(/certification$/)
  await expect(page.getByRole('button', { name: 'Identity' })).toContainText('Under review')
  // There is no second application.
  await page.goBack()
  await expect(page).toHaveURL(/certification$/)
  await expect(page.getByRole('button', { name: 'Identity' })).toContainText('Under review')
  await world.control('services.setRealName', { account: tide.account, flag: 3 })
  await page.reload()
  await expect(page.getByRole('button', { name: 'Identity' })).toContainText('Verified')
})

test('a photo that was not stored does not count', async ({ page, world }) => {
  await logIn(page, tide)
  await page.goto('/#/account/certification/verified/upload')
  const picker = page.getByRole('button', { name: /^Choose photo/ })
  const upload = async () => {
    const chooser = page.waitForEvent('filechooser')
    await picker.click()
    await (await chooser).setFiles(await uprightPhoto(page, 'red'))
  }
  await world.control('endpoint.disturb', { path: '/file/upload', do: 'cut' })
  await upload()
  await expect(page.getByText('The photo could not be uploaded. Please try again.')).toBeVisible()
  await expect(page.locator('main img')).toHaveCount(0)
  await world.control('endpoint.calm')
  await upload()
  await expect(page.locator('main img')).toBeVisible()
})

const newestCode = async (world: TestWorld, receiver: string) =>
  (await world.control('services.inbox', { receiver })).at(-1)?.code ?? ''

test('a user binds a mobile number and an email address', async ({ page, world }) => {
  await page.clock.install()
  await logIn(page, tide)
  await page.goto('/#/account/certification')
  const changePassword = page.getByRole('button', { name: 'change password' })
  await expectBriefly(page, /Add a mobile number or an email address first/, () => changePassword.click())
  await expectAccessible(page)

  await page.getByRole('button', { name: 'Mobile number' }).click()
  const code = page.getByLabel('Verification code')
  const getCode = page.getByRole('button', { name: 'Get code' })
  const submit = page.getByRole('button', { name: 'Submit' })
  await getCode.click()
  await expect(page.getByRole('alert')).toHaveText('Enter a valid mobile number, digits only')
  await page.getByLabel('Mobile number').fill('555 0142')
  await page.getByLabel('Country code').selectOption('+1268(Antigua and Barbuda)')
  await submit.click()
  await expect(page.getByRole('alert')).toHaveText('Enter the code')
  await getCode.click()
  await expect(page.getByText('s until you can get a new code')).toBeVisible()
  await expectAccessible(page)
  await expect.poll(() => newestCode(world, '+12685550142')).not.toBe('')
  await code.fill(await newestCode(world, '+12685550142'))
  await world.control('endpoint.disturb', { path: '/bindMobile', do: 'answer', body: { code: '2' }, times: 1 })
  // The services expect this parameter beside that of the session.
  await Promise.all([page.waitForRequest(/bindMobile.*&token=token&/), submit.click()])
  await expect(page.getByText('The service refused this request')).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  // Counted once: an `expect` that retries would pass as soon as the notice has vanished.
  expect(await page.getByText('Verified').count()).toBe(0)
  await expectBriefly(page, /Linked to your account\./, () => submit.click())
  await expect(page.getByText('Linked to your account.')).toHaveCount(0)
  await expect(page).toHaveURL(/certification$/)
  await expect(page.getByRole('button', { name: 'Mobile number' })).toContainText(/Verified.*Change/)
  // One contact is enough.
  await changePassword.click()
  await expect(page).toHaveURL(/change-password$/)
  await page.goBack()

  await page.getByRole('button', { name: 'Email address' }).click()
  const address = 'Ana+shop&co@my-host.Example.com'
  await page.getByLabel('Email address').fill(address)
  await getCode.click()
  await expect(page.getByText('s until you can get a new code')).toBeVisible()
  await expect.poll(() => newestCode(world, address)).not.toBe('')
  await code.fill(await newestCode(world, address))
  await expectBriefly(page, /Linked to your account\./, () => submit.click())
  await page.goto('/#/accountInfo')
  await expect(page.getByText('685****0142')).toBeVisible()
  // The timer of the previous page must not navigate.
  await page.clock.fastForward(5000)
  await expect(page).toHaveURL(/accountInfo/)
})

test('after a repeated request the contact counts as bound: the next code goes to it first', async ({
  page,
  world,
}) => {
  await page.clock.install()
  await logIn(page, tide)
  await page.goto('/#/account/certification/emailCertification')
  const getCode = page.getByRole('button', { name: 'Get code' })
  await page.getByLabel('Email address').fill('tide@shore.example')
  await getCode.click()
  await expect.poll(() => newestCode(world, 'tide@shore.example')).not.toBe('')
  await page.getByLabel('Verification code').fill(await newestCode(world, 'tide@shore.example'))
  // As browsers do when a connection dies.
  await page.route(/bindEmail/, async route => {
    await route.fetch()
    await route.continue()
  })
  const contacts = page.waitForResponse(/getbtsAccount/)
  await page.getByRole('button', { name: 'Submit' }).click()
  await expect(page.getByText('The code is wrong.')).toBeVisible()
  await (await contacts).finished()
  await page.clock.fastForward(60_000)
  await getCode.click()
  await expect(page.getByText('The code goes to')).toBeVisible()
})

test('a bound contact is replaced only after a code to a bound one', async ({ page, world }) => {
  await logIn(page, pebble)
  await world.control('endpoint.disturb', { path: '/getbtsAccount', do: 'cut' })
  await page.goto('/#/account/certification/emailCertification')
  const loadAgain = page.getByRole('button', { name: 'Load again' })
  await expect(loadAgain).toBeVisible()
  await expect(page.getByLabel('Email address')).toHaveCount(0)
  await world.control('endpoint.calm')
  await loadAgain.click()

  const address = page.getByLabel('Email address')
  const getCode = page.getByRole('button', { name: 'Get code' })
  await address.fill('new@.example')
  for (const _ of '.example') await address.press('ArrowLeft')
  // The blank is removed, and the cursor keeps its place.
  await address.pressSequentially(' shore')
  await expect(address).toHaveValue('new@shore.example')
  await getCode.click()
  await expect(page.getByText('The code goes to peb****mple')).toBeVisible()
  await page.goBack()
  await expect(address).toHaveValue('new@shore.example')
  await getCode.click()
  await expect(page.getByText('The code goes to peb****mple')).toBeVisible()
  await getCode.click()
  await expect.poll(() => newestCode(world, 'pebble@shore.example')).not.toBe('')
  expect(await newestCode(world, 'new@shore.example')).toBe('')
  await page.getByLabel('Code from the email').fill(await newestCode(world, 'pebble@shore.example'))
  await page.getByRole('button', { name: 'Verify' }).click()

  await expect.poll(() => newestCode(world, 'new@shore.example')).not.toBe('')
  await page.getByLabel('Verification code').fill(await newestCode(world, 'new@shore.example'))
  await expectBriefly(page, /Linked to your account\./, () => page.getByRole('button', { name: 'Submit' }).click())
  await expect(page).toHaveURL(/certification$/)
  // The row says so too.
  await expectBriefly(page, /Under review/, () => page.getByRole('button', { name: 'Identity' }).click(), 2)
})

test('the pages fit a phone 320 px wide in every language', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page, tide)
  await inEveryLanguage(page, async () => {
    for (const [address, mark] of [
      ['certification', 'strong'],
      ['certification/mobileCertification', 'select'],
      ['certification/verified', 'fieldset'],
    ]) {
      await page.goto(`/#/account/${address}`)
      await expect(page.locator(`main ${mark}`).first()).toBeVisible()
      expect(await cutOff(page.locator('main, main :is(h2, p, button, span, strong, label, legend)'))).toEqual([])
    }
  })
})
