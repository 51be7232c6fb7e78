import type { Locator } from '@playwright/test'
import { compose } from './compose'
import { expect, test } from './fixtures'
import { logIn } from './logIn'
import { awaitCalm } from './time'

test.use({ locale: 'en-US' })

/** Empties the field, then presses one key after the other: "1000 Home Delete 2". */
async function press(field: Locator, keys: string): Promise<void> {
  await field.fill('')
  for (const key of keys.split(' ')) {
    if (/^[A-Z]/.test(key)) await field.press(key)
    else await field.pressSequentially(key)
  }
}

test('what stands in the field of an amount is what is sent', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/transfer?asset=ZORB.ZTK&to=marble-21')
  const amount = page.getByLabel('amount:', { exact: true })
  const dialog = page.getByRole('dialog')
  for (const [keys, shown, sent] of [
    ['12345.5', '12,345.5', '12,345.5'],
    ['12,345', '12,345', '12,345'],
    ['12345 ArrowLeft Backspace 9', '12,395', '12,395'],
    ['12345 Home ArrowRight ArrowRight ArrowRight Backspace', '1,345', '1,345'],
    ['12345 Home ArrowRight ArrowRight Delete', '1,245', '1,245'],
    ['15521 Home ArrowRight ArrowRight Delete 9', '15,921', '15,921'],
    ['1000 Home Delete 2', '2,000', '2,000'],
    ['200 Home Delete 5', '500', '500'],
    ['1050 Home Delete', '050', '50'],
    ['0.500 Home ArrowRight Delete', '0500', '500'],
    ['.5', '0.5', '0.5'],
  ] as const) {
    await press(amount, keys)
    await expect(amount, keys).toHaveValue(shown)
    await page.getByRole('button', { name: 'send' }).click()
    await expect(dialog.locator('.hero'), keys).toHaveText(new RegExp(`^${sent}\\sZORB.ZTK$`))
    await dialog.getByRole('button', { name: 'cancel' }).click()
  }
})

test('a text that takes the place of another one stays whole', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/transfer?asset=ZORB.ZTK&to=marble-21')
  const amount = page.getByLabel('amount:', { exact: true })
  for (const text of ['12,345', '80.29', '9,999', '1234', '0.05']) {
    await amount.selectText()
    await page.keyboard.insertText(text)
    await expect(amount).toHaveValue(text === '1234' ? '1,234' : text)
  }
})

test('digits that an input method composes are grouped when it has ended', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/transfer?asset=ZORB.ZTK&to=marble-21')
  const amount = page.getByLabel('amount:', { exact: true })
  await compose(amount, '12345')
  await page.keyboard.insertText('12345')
  await expect(amount).toHaveValue('12,345')
  await amount.pressSequentially('6')
  await expect(amount).toHaveValue('123,456')

  const keyboard = await page.context().newCDPSession(page)
  const behindComma = { replacementStart: 4, replacementEnd: 7, selectionStart: 0, selectionEnd: 0 }
  await keyboard.send('Input.imeSetComposition', { text: '456', ...behindComma })
  await amount.press('Backspace')
  await expect(amount).toHaveValue('123456')
  await amount.blur()
  await expect(amount).toHaveValue('123,456')
})

test('what stands in the field of a stake is what is placed', async ({ page, world }) => {
  await page.clock.install()
  await logIn(page)
  await page.goto('/#/game')
  await expect(page.getByRole('main').locator('.amount').first()).toHaveText('1204.58')
  await awaitCalm(page, world)
  const stake = page.getByLabel('Your stake')
  const up = page.getByRole('button', { name: /^Up/ })
  for (const [keys, placed] of [
    ['12.5', '12'],
    ['12,5', '12'],
    ['50.00', '50'],
    ['12.5 Backspace 7', '17'],
    ['25x', '25'],
    ['6000', '1088'],
  ] as const) {
    // Free once the balance shows the previous stake.
    await expect(up).toBeEnabled()
    await press(stake, keys)
    await expect(stake, keys).toHaveValue(placed)
    await up.click()
    await expect(page.getByText(`Up · ${placed} USDT`)).toBeVisible()
  }
})

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148' })

  test('the comma of the keypad enters a point, and a pasted one groups thousands', async ({ page }) => {
    await logIn(page)
    for (const [address, label] of [
      ['/#/transfer?asset=ZORB.ZTK&to=marble-21', 'amount:'],
      ['/#/deal/ZORB.ZTK_ZORB.USDT/buy', 'Price'],
    ] as const) {
      await page.goto(address)
      const amount = page.getByLabel(label, { exact: true })
      for (const [keys, shown] of [
        // A browser undoes what was typed in several steps if the page has removed an element meanwhile.
        ['1,5 ControlOrMeta+z ControlOrMeta+z ControlOrMeta+z', ''],
        ['1,5', '1.5'],
        ['125 ArrowLeft ArrowLeft , 3', '1.325'],
        ['1,5 Backspace Backspace 2', '12'],
      ] as const) {
        await press(amount, keys)
        await expect(amount, keys).toHaveValue(shown)
      }
      await amount.selectText()
      await page.keyboard.insertText('1,250')
      await expect(amount).toHaveValue('1,250')
    }
  })
})
