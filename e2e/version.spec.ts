import packageJson from '../package.json' with { type: 'json' }
import { expect, test } from './fixtures'
import { stopClock } from './time'

const path = '/api/appVersion/currentVersion'
const newer = {
  version: '1.1.10',
  versionContent: '<ul><li>Markets load <b>faster</b></li></ul><img src="x" onerror="document.title = \'taken over\'">',
  downloadUrl: 'https://zorb-tessel.example/android',
  updateFlag: '02',
}
const announce = (version: typeof newer) =>
  ({ path, do: 'answer', body: { code: '1', msg: '', data: version } }) as const

test.use({ locale: 'en-US', permissions: ['clipboard-read', 'clipboard-write'] })

test('a newer version is offered once, however late the services announce it', async ({ page, world }) => {
  await world.control('endpoint.disturb', { path, do: 'hang' })
  await page.goto('/')
  await expect(page.getByRole('navigation')).toBeVisible()
  await world.control('endpoint.disturb', announce(newer))

  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('Version: 1.1.10')
  await expect(dialog.getByRole('listitem')).toHaveText('Markets load faster')
  await expect(dialog.getByRole('textbox', { name: 'Download address' })).toHaveValue(newer.downloadUrl)
  await dialog.getByRole('button', { name: 'Update' }).click()
  await expect(page.getByText('Open the copied download address in a browser')).toBeVisible()
  await expect(dialog).toHaveCount(0)
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(newer.downloadUrl)
  await expect(page).toHaveTitle('Zorb Tessel')
})

test('long release notes open at their beginning, and the offer can be declined', async ({ page, world }) => {
  const versionContent = `<b>What is new</b><ul>${'<li>Markets load faster</li>'.repeat(60)}</ul>`
  await world.control('endpoint.disturb', announce({ ...newer, versionContent }))
  await page.goto('/')
  await expect(page.getByRole('dialog').getByRole('listitem')).toHaveCount(60)
  await expect(page.getByRole('button', { name: 'Update' })).toBeFocused()
  await expect(page.getByText('What is new')).toBeInViewport()
  await page.getByRole('button', { name: 'Cancel' }).click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('a forced update stays, and its address can be copied by hand', async ({ page, world }) => {
  await world.control('endpoint.disturb', announce({ ...newer, updateFlag: '01' }))
  await page.addInitScript(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error('forbidden'))
    document.execCommand = () => false
  })
  // The services answer before the app shows itself, which it would do after 0.3 s without a node.
  await world.control('chain.disturb', { method: 'get_objects', do: 'hang' })
  await page.clock.install()
  await stopClock(page)
  const answered = page.waitForResponse(response => response.url().includes(path))
  await page.goto('/')
  await (await answered).finished()
  await expect(page.getByRole('navigation')).toHaveCount(0)
  await world.control('chain.calm')
  await page.clock.resume()
  const dialog = page.getByRole('dialog')
  await expect(dialog.getByRole('button', { name: 'cancel' })).toBeDisabled()
  for (const _ of [1, 2]) {
    await page.keyboard.press('Escape')
    await expect(dialog).toBeVisible()
  }
  await dialog.getByRole('button', { name: 'Update' }).click()
  await expect(dialog.getByRole('textbox', { name: 'Download address' })).toHaveValue(newer.downloadUrl)
})

test('the current version is not offered', async ({ page, world }) => {
  await world.control('endpoint.disturb', announce({ ...newer, version: packageJson.version }))
  const answered = page.waitForResponse(response => response.url().includes(path))
  await page.goto('/')
  await answered
  await expect(page.getByRole('navigation')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('an offer that cannot be drawn leaves the frame standing', async ({ page, world }) => {
  await world.control('endpoint.disturb', announce(newer))
  await page.addInitScript(() => {
    HTMLDialogElement.prototype.showModal = () => {
      throw new Error('no dialogs here')
    }
  })
  await page.goto('/')
  await expect(page.getByText('Something went wrong')).toBeVisible()
  await expect(page.getByRole('navigation')).toBeVisible()
})

test('a frame that cannot be drawn leaves a way on', async ({ page }) => {
  await page.addInitScript(() => {
    Object.defineProperty(window, 'NativeBridge', {
      get() {
        throw new Error('no bridge here')
      },
    })
  })
  await page.goto('/')
  await expect(page.getByRole('button', { name: /Load again|重新加载/ })).toBeVisible()
})
