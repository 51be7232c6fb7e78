import { compose } from './compose'
import { expect, test } from './fixtures'
import { logIn } from './logIn'
import { awaitCalm } from './time'

test.use({ locale: 'en-US' })

/** Leaves a field as some keyboards do, which do not report the end of their word. */
function leave(field: HTMLElement | SVGElement): void {
  window.addEventListener('compositionend', event => event.stopPropagation(), { capture: true, once: true })
  field.blur()
}

test('a field shows a word as it is typed, then what the form has made of it', async ({ page }) => {
  await logIn(page)
  for (const [address, label, word, entered] of [
    ['/#/register', 'account name', "Lin'wei-9", 'linwei-9'],
    ['/#/register', 'Code in the picture', 'aBcd ', 'aBcd'],
    ['/#/transfer', 'to:', 'Marble-21', 'marble-21'],
    ['/#/game', 'Your stake', '12.5', '12'],
  ] as const) {
    await page.goto(address)
    const field = page.getByLabel(label, { exact: true })
    for (const finish of [() => page.keyboard.insertText(word), () => field.evaluate(leave)]) {
      await field.selectText()
      await compose(field, word)
      await finish()
      await expect(field, label).toHaveValue(entered)
    }
  }
})

test('a key deletes the digit behind a comma after a word whose end was not reported', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/transfer?asset=ZORB.ZTK&to=marble-21')
  const amount = page.getByLabel('amount:', { exact: true })
  await compose(amount, '12345')
  await amount.evaluate(leave)
  await expect(amount).toHaveValue('12,345')
  for (const key of ['Home', 'ArrowRight', 'ArrowRight', 'Delete']) await amount.press(key)
  await expect(amount).toHaveValue('1,245')
})

test('a tap that fills the field shows at once, though a keyboard has not finished its word', async ({ page }) => {
  await logIn(page)
  await page.goto('/#/transfer?asset=ZORB.ZTK&to=marble-21')
  const amount = page.getByLabel('amount:', { exact: true })
  await compose(amount, '12')
  // The field keeps the focus, as on an iPhone.
  await page.getByRole('button', { name: '58,204' }).dispatchEvent('click')
  await expect(amount).toHaveValue(/^58,20/)
})

test('a tap on a guess places no stake that the field has not shown', async ({ page, world }) => {
  await page.clock.install()
  await logIn(page)
  await awaitCalm(page, world)
  await page.goto('/#/game')
  const balance = page.getByRole('main').locator('.amount').first()
  await expect(balance).toHaveText('1204.58')
  const stake = page.getByLabel('Your stake', { exact: true })
  const up = page.getByRole('button', { name: /^Up/ })
  // The second tap leaves the focus in the field, as on an iPhone.
  for (const tap of [() => up.click(), () => up.dispatchEvent('click')]) {
    await compose(stake, '6000')
    await tap()
    await expect(stake).toHaveValue('1204')
  }
  await page.clock.fastForward(1000)
  // The same number: there is nothing to show first.
  await compose(stake, '050')
  await up.click()
  await expect(balance).toHaveText('1154.58')
})
