import { cutOff } from './cutOff'
import { expectAccessible } from './expectAccessible'
import { expectBriefly } from './expectBriefly'
import { expect, test } from './fixtures'
import { inEveryLanguage } from './language'
import { harbor, logIn, pebble } from './logIn'
import { lookOf, uprightPhoto } from './photos'
import { requestsTo } from './requestsTo'

test.use({ locale: 'en-US' })

/** An account without an application for a card. */
const tide = { account: 'tide-runner-5', password: 'busy-market-70' }
const home = '/#/account/creditCard'

test('a payment tops the card up, and the page shows the new balance', async ({ page, world }) => {
  await logIn(page)
  await page.goto(home)
  await expect(page.getByText('Card balance')).toBeVisible()
  const balance = page.locator('main .hero')
  await expect(balance).toHaveText('3842.16 ZTK')
  await expectAccessible(page)
  await page.getByRole('button', { name: 'Deposit' }).click()
  const dialog = page.getByRole('dialog')
  const amount = dialog.getByLabel('Amount')
  const send = dialog.getByRole('button', { name: 'Deposit now' })
  for (const [typed, error] of [
    ['0', 'Enter the amount'],
    ['99.99', 'The minimum is 100 ZTK'],
  ] as const) {
    await amount.fill(typed)
    await send.click()
    await expect(dialog.getByRole('alert')).toContainText(error)
  }
  await amount.fill('150.29')
  await send.click()
  await expect(dialog.locator('.hero')).toHaveText(/150.29\sZORB.ZTK/)
  await expect(dialog.locator('.row', { hasText: 'to:' })).toContainText('Debit card zorb-main')
  await expect(dialog.getByText('15', { exact: true })).toBeVisible()
  const confirm = dialog.getByRole('button', { name: 'confirm' })
  await expectBriefly(page, /^Debit card: 150.29\sZORB.ZTK paid in$/m, () => confirm.click())
  await expect(balance).toHaveText('3992.45 ZTK')
  expect(await world.control('desk.unassigned')).toEqual([])
  await page.getByRole('link', { name: 'Card statement' }).click()
  await expect(page.locator('main li').first()).toContainText('150.29')
})

test('a card that is no longer active gets no payment', async ({ page, world }) => {
  await logIn(page)
  await page.goto(home)
  await page.getByRole('button', { name: 'Deposit' }).click()
  const dialog = page.getByRole('dialog')
  await dialog.getByLabel('Amount').fill('150')
  await dialog.getByRole('button', { name: 'Deposit now' }).click()
  await expect(dialog.getByRole('button', { name: 'confirm' })).toBeVisible()
  await world.control('services.setCard', { account: harbor.account, card: '03' })
  await dialog.getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByRole('alertdialog')).toContainText('Your card is not active')
  expect(await world.control('chain.calls', { method: 'broadcast_transaction_with_callback' })).toEqual([])
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(page.getByText('Your card is being activated')).toBeVisible()
})

test('a failed card can be loaded again, and the next user sees nothing of it', async ({ page, world }) => {
  await logIn(page)
  await world.control('endpoint.disturb', { path: 'debitcard/info', do: 'cut' })
  await page.goto(home)
  await expect(page.getByText('Your card could not be loaded')).toBeVisible()
  await world.control('endpoint.calm')
  await page.getByRole('button', { name: 'Load again' }).click()
  const number = await world.control('services.setCard', { account: harbor.account })
  await expect(page.getByText(number)).toBeVisible()
  const stored = () => page.evaluate(() => Object.values(localStorage).join())
  expect((await stored()).replaceAll(' ', '')).not.toContain(number.replaceAll(' ', ''))

  await world.control('endpoint.disturb', { path: 'debitcard/info', do: 'hang' })
  await page.reload()
  await expect(page.getByText(`×××× ×××× ×××× ${number.slice(-4)}`)).toBeVisible()
  // With the quote that ends a text: the server's port and the latencies of the nodes can have the same digits.
  const lastDigits = `${number.slice(-4)}"`
  expect(await stored()).toContain(lastDigits)
  await logIn(page, pebble)
  await page.goto(home)
  await expect(page.getByText('×××× ×××× ×××× ××××')).toBeVisible()
  expect(await stored()).not.toContain(lastDigits)
  await world.control('endpoint.calm')
  await expect(page.getByRole('link', { name: 'Activate card' })).toBeVisible()
})

test('after an outage one tap brings the card back', async ({ page, world }) => {
  await logIn(page)
  for (const path of ['userCardCertify/status', 'debitcard/info'])
    await world.control('endpoint.disturb', { path, do: 'cut' })
  await page.goto(home)
  await expect(page.getByText('Your card could not be loaded')).toBeVisible()
  await world.control('endpoint.calm')
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(page.getByText('Card balance')).toBeVisible()
})

test('a card shows its own picture once it is active', async ({ page, world }) => {
  await logIn(page)
  const picture = page.getByRole('main').getByRole('img', { name: 'Zorb Tessel' })
  for (const [status, text, source] of [
    ['02', 'Activate card', /svg/],
    ['04', 'Card balance', /^data:image\/png/],
  ] as const) {
    const data = { cardHolderStatus: '03', status, cardImg: 'iVBORw0=' }
    await world.control('endpoint.disturb', { path: 'debitcard/info', do: 'answer', body: { code: '1', data } })
    await page.goto(home)
    await page.reload()
    await expect(page.getByText(text)).toBeVisible()
    await expect(picture).toHaveAttribute('src', source)
  }
})

test('a status that the app does not know is named, and can be read again', async ({ page, world }) => {
  await logIn(page)
  await world.control('services.setCard', { account: harbor.account, card: '05' })
  await page.goto(home)
  await expect(page.getByText("does not know your card's status")).toBeVisible()
  await world.control('services.setCard', { account: harbor.account, card: '04' })
  await page.getByRole('button', { name: 'Load again' }).click()
  await expect(page.getByText('Card balance')).toBeVisible()
})

test('the services get the application as the screen shows it, each photo in its place', async ({ page, world }) => {
  await logIn(page, tide)
  await page.goto(home)
  await page.getByRole('button', { name: 'Apply for a card' }).click()
  const next = page.getByRole('button', { name: 'Next' })
  await expect(page.getByLabel('Country or region')).toHaveValue('1')
  await next.click()
  await expect(page.getByText('Fill in every field correctly')).toBeVisible()
  await expect(page.getByRole('alert').filter({ hasText: 'Fill in this field' })).toHaveCount(11)
  await expect(page.getByLabel('Province')).toBeFocused()
  await expectAccessible(page)

  await page.getByLabel('Country or region').selectOption('United Kingdom(英国)')
  for (const [label, value] of [
    ['Province', 'Kent'],
    ['City', 'Dover'],
    ['First name', 'Ana1'],
    ['Last name', 'Lopez'],
    ['Date of birth', '1990-03-05'],
    ['Document number', 'G 1234567'],
    ['Mobile number', '7700 900142'],
    ['Email address', 'Ana@my-company.com'],
    ['Address in English', '12 Harbour Road, Dover'],
    ['Postal address', '12 Harbour Road'],
    ['Postcode', '12345'],
  ] as const)
    await page.getByLabel(label).fill(value)
  await page.getByLabel('Female').check()
  await next.click()
  await expect(page.getByLabel('First name')).toBeFocused()
  await page.getByLabel('First name').fill('Ana')
  await next.click()

  const photos = page.locator('section img')
  for (const [place, colour] of ['red', 'lime', 'white'].entries()) {
    const chooser = page.waitForEvent('filechooser')
    await page
      .getByRole('button', { name: /^Choose photo/ })
      .first()
      .click()
    await (await chooser).setFiles(await uprightPhoto(page, colour))
    await expect(photos).toHaveCount(place + 1)
  }
  await page.goBack()
  await expect(page.getByLabel('Postcode')).toHaveValue('12345')
  await next.click()
  await expect(photos).toHaveCount(3)
  const sent = page.waitForRequest(/userCardCertify\/save/)
  const submit = page.getByRole('button', { name: 'Submit' })
  await submit.dblclick()
  const application = (await sent).postDataJSON()
  await expect(submit).toHaveAttribute('aria-busy', 'true')
  expect(application).toMatchObject({
    firstName: 'Ana',
    certificateNumber: 'G1234567',
    countryCode: '192',
    phoneNumber: '+447700900142',
    sex: 'F',
    birthday: '03-05-1990',
  })
  const looks = { passportImage: '#f00', addressImage: '#0f0', holdCertificateImage: '#fff' }
  for (const [name, colour] of Object.entries(looks))
    expect(await lookOf(page, application[name])).toBe(`200 400 ${colour} #00f`)
  await expect(page).toHaveURL(/creditCard$/)
  await expect(page.getByRole('button', { name: 'Application under review' })).toBeDisabled()
  // There is no second application.
  await page.goBack()
  await expect(page).toHaveURL(/creditCard$/)
  await expect(page.getByRole('button', { name: 'Application under review' })).toBeDisabled()

  const printed = await world.control('services.setCard', {
    account: tide.account,
    application: '02',
    holder: '03',
    card: '02',
  })
  await page.reload()
  await page.getByRole('link', { name: 'Activate card' }).click()
  await page.getByLabel('Card number').fill(printed)
  await page.getByLabel('Security question').selectOption('In which city were you born?')
  await page.getByLabel('Your answer').fill('Rye #2&pwd=000000')
  const activate = page.getByRole('button', { name: 'Activate' })
  await page.getByLabel('Card PIN').fill('402918')
  await page.getByLabel('Enter the PIN again').fill('402919')
  await activate.click()
  await expect(page.getByText('The two PINs differ').first()).toBeVisible()
  await page.getByLabel('Enter the PIN again').fill('402918')
  await expectAccessible(page)
  const activation = page.waitForRequest(/setAnswerAndPwd/)
  await activate.dblclick()
  const { searchParams } = new URL((await activation).url())
  expect([...searchParams].slice(0, 4)).toEqual([
    ['answer', 'Rye #2&pwd=000000'],
    ['questionId', '1'],
    ['pwd', '402918'],
    ['cardNumber', printed.replaceAll(' ', '')],
  ])
  await expect(page.getByText('Your card is being activated').first()).toBeVisible()
  await expect(page).toHaveURL(/creditCard$/)
  await world.control('clock.advance', { ms: 60_000 })
  await page.reload()
  await expect(page.getByText(printed)).toBeVisible()
  await expect(page.locator('main .hero')).toHaveText('0 ZTK')
  await expect(page.getByRole('img', { name: 'Zorb Tessel' })).toHaveAttribute('src', /^data:image/)
})

test('a new PIN takes a code, is never readable, and is exactly the one that was checked', async ({ page, world }) => {
  await logIn(page)
  await page.goto(home)
  await page.getByRole('link', { name: 'Reset PIN' }).click()
  const confirm = page.getByRole('button', { name: 'Confirm' })
  await confirm.click()
  await expect(page.getByText('Fill in every field correctly')).toBeVisible()
  await page.getByLabel('Choose your security question').selectOption('What was the name of your first school?')
  await page.getByLabel('Your answer').fill('Linden')
  for (const label of ['New six-digit PIN', 'New PIN again']) {
    const pin = page.getByLabel(label)
    await pin.fill('402918')
    await expect(pin).toHaveCSS('-webkit-text-security', 'disc')
  }
  const sent = requestsTo(page, /setCardPin/)
  await confirm.dblclick()
  await expect(page.getByLabel('Your answer')).toBeHidden()
  await page.getByRole('button', { name: 'Back' }).last().click()
  await expect(page.getByLabel('Your answer')).toHaveValue('Linden')
  await confirm.click()
  await page.getByRole('button', { name: 'Get code' }).click()
  const newest = async () => (await world.control('services.inbox', {})).at(-1)?.code ?? ''
  await expect.poll(newest).not.toBe('')
  expect(sent).toEqual([])
  await page.getByLabel(/^Code from/).fill(await newest())
  await expectBriefly(page, /Your PIN has been changed\./, () => page.getByRole('button', { name: 'Verify' }).click())
  await expect(page).toHaveURL(/creditCard$/)
  expect(sent).toHaveLength(1)
  expect(sent[0]).toContain('pwd=402918')
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/402918|Linden/)
})

test('a tap reaches its button although the error of the field that it leaves appears', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/account/credit-active')
  await page.getByLabel('Enter the PIN again').fill('1')
  await page.getByRole('link', { name: 'Cancel' }).tap()
  await expect(page).toHaveURL(/creditCard$/)
})

test('the statement loads ten rows at a time, each once', async ({ page }) => {
  await logIn(page)
  await page.goto(home)
  await page.getByRole('link', { name: 'Card statement' }).click()
  const rows = page.locator('main li')
  await expect(rows).toHaveCount(10)
  await expect(rows.first()).toContainText('USD/ZORB.ZTK(0.2143)')
  const more = page.getByRole('button', { name: 'Show more' })
  await more.dblclick()
  await expect(rows).toHaveCount(20)
  await more.click()
  await expect(rows).toHaveCount(25)
  await expect(more).toHaveCount(0)
  expect(new Set(await rows.allTextContents()).size).toBe(25)
  await expectAccessible(page)
})

test('the pages fit a phone 320 px wide in every language', async ({ page, world }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page)
  const expectWhole = async (address: string, mark: string) => {
    await page.goto(`/#/account/${address}`)
    await expect(page.locator(`main ${mark}`).first()).toBeVisible()
    const words = 'main, main :is(h2, p, button, a, span, strong, legend, label:not(.for-screen-readers))'
    expect(await cutOff(page.locator(words))).toEqual([])
  }
  await inEveryLanguage(page, async () => {
    // Each mark is missing on the page before, which stays until the next one has loaded.
    await expectWhole('credit-find-pwd', 'select')
    await expectWhole('creditCard', '.hero')
    await expectWhole('credit-active', 'select')
    await expectWhole('credit-bill-flow', 'li')
  })
  await world.control('services.setCard', { account: harbor.account, application: '' })
  await inEveryLanguage(page, async () => {
    await expectWhole('creditCard', '.notes')
    await expectWhole('credit-verified', 'fieldset')
  })
})
