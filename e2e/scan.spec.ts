import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from '@playwright/test'
import { findBrowser } from '../scripts/findBrowser.ts'
import { filmOfCode, pictureOfCode } from './codes'
import { expectAccessible } from './expectAccessible'
import { test as base, expect } from './fixtures'

const CODE = 'zorb:harbor-7?amount=5&memo=三月货款'
/** A busy machine has taken more than 15 seconds for the first picture of the camera. */
const forCamera = { timeout: 60_000 }

/** A phone whose camera sees a code. */
const test = base.extend({
  permissions: ['camera'],
  launchOptions: [
    async ({ launchOptions }, use, { project, workerIndex }) => {
      const film = join(project.outputDir, `code-${workerIndex}.y4m`)
      mkdirSync(project.outputDir, { recursive: true })
      await filmOfCode(CODE, film)
      const camera = ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${film}`]
      const executablePath = findBrowser()
      await use({
        ...launchOptions,
        ...(executablePath && { executablePath }),
        args: [...(launchOptions.args ?? []), ...camera],
      })
    },
    { scope: 'worker' },
  ],
})
test.use({ locale: 'en-US' })

/** Whether a camera that the page has opened is still on. */
async function watchCamera(page: Page): Promise<() => Promise<unknown>> {
  await page.addInitScript(() => {
    const tracks: MediaStreamTrack[] = []
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
    navigator.mediaDevices.getUserMedia = async wishes => {
      const stream = await open(wishes)
      tracks.push(...stream.getTracks())
      return stream
    }
    Object.assign(window, { isCameraOn: () => tracks.some(track => track.readyState === 'live') })
  })
  return () => page.evaluate('isCameraOn()')
}

test('the camera reads a code, and is off once the user leaves', async ({ page }) => {
  const isCameraOn = await watchCamera(page)
  const said: string[] = []
  page.on('console', message => said.push(message.text()))
  await page.goto('/#/scan')
  await expect(page.getByRole('alertdialog')).toContainText(CODE, forCamera)
  expect(await isCameraOn()).toBe(true)
  await page.getByRole('button', { name: 'confirm' }).click()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)

  await page.goto('/#/account/language')
  await expect.poll(isCameraOn).toBe(false)
  expect(said.join()).not.toContain('harbor-7')
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }))).not.toContain('harbor-7')
})

test('the page that opened the scanner gets the text', async ({ page }) => {
  await page.goto('/#/account/language')
  // As the router keeps the state of an address.
  await page.evaluate(() => history.replaceState({ usr: { url: '/account/setting' } }, '', '#/scan'))
  await page.reload()
  await expect(page).toHaveURL(/account\/setting/, forCamera)
  expect(await page.evaluate(() => history.state.usr)).toEqual({ cqcode: CODE })
})

test.describe('without a camera', () => {
  test.use({ permissions: [] })

  test('the screen says so', async ({ page }) => {
    await page.goto('/#/scan')
    await expect(page.getByRole('alert')).toHaveText('camera not found')
  })

  test.describe('an iPhone', () => {
    test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15' })

    test('reads pictures, one after the other', async ({ page }) => {
      await page.goto('/#/scan')
      const status = page.getByRole('status')
      await expect(status).toContainText('please select a photo or picture')
      const pick = async (name: string, buffer: Buffer) => {
        const chooser = page.waitForEvent('filechooser')
        await page.getByRole('button', { name: 'Select Pictures' }).click()
        await (await chooser).setFiles({ name, mimeType: 'image/png', buffer })
      }
      await pick('wall.png', await page.screenshot())
      await expect(status).toHaveText('QR code not recognized, please reselect picture')
      await expectAccessible(page)
      for (const text of ['first', 'second']) {
        await pick('code.png', await pictureOfCode(text))
        await expect(page.getByRole('alertdialog')).toContainText(text)
        await page.getByRole('button', { name: 'confirm' }).click()
        await expect(status).toHaveText('QR code identified')
      }
    })
  })
})
