import { memoryStorage } from '@testing/memoryStorage'
import { beforeEach, expect, test, vi } from 'vitest'

beforeEach(() => {
  vi.resetModules()
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  vi.stubGlobal('navigator', { userAgent: '' })
})

const update = { version: '1.2.0', versionContent: '<p>New</p>', downloadUrl: 'https://new.example', updateFlag: '01' }
const { version, downloadUrl } = update

test.each([
  ['a full record', update, update],
  ['one without notes', { version, downloadUrl }, { ...update, versionContent: '', updateFlag: '' }],
  ['one without an address', { ...update, downloadUrl: undefined }, undefined],
  ['one with an empty address', { ...update, downloadUrl: '' }, undefined],
  ['one whose notes are no text', { ...update, versionContent: { text: 'New' } }, undefined],
  ['none', null, undefined],
])('of the update records %s counts as it should', async (_, data, appVersion) => {
  vi.stubGlobal('fetch', async () => Response.json({ code: '1', data }))
  const { askVersion } = await import('./askServices')
  const { SettingsStore } = await import('./SettingsStore')
  await askVersion().catch(() => {})
  expect(SettingsStore.getState().appVersion).toEqual(appVersion)
})
