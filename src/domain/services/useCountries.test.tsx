import { queryClient } from '@core/queryClient'
import { STORAGE_KEY } from '@core/storage'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { expect, test, vi } from 'vitest'
import { useCountries } from './useCountries'

function Countries() {
  const { countries, loading } = useCountries()
  return loading ? 'loading' : String(countries?.map(({ id, mobileCode }) => `${id}+${mobileCode}`))
}

const countryData = `${STORAGE_KEY}countryData`
const ireland = { id: 88, mobileCode: '353', enName: 'Ireland', cnName: '爱尔兰' }
const japan = { id: 92, mobileCode: 81, enName: 'Japan', cnName: '日本' }

test.each([
  { stored: [ireland], reply: { code: '1', data: [japan] }, shown: '88+353', kept: /Ireland/ },
  { stored: [], reply: { code: '1', data: [japan] }, shown: '92+81', kept: /Japan/ },
  { stored: [], reply: { code: '1', data: [] }, shown: 'undefined', kept: /^\[\]$/ },
  { stored: [], reply: { code: '2', data: [japan] }, shown: 'undefined', kept: /^\[\]$/ },
])('stored $stored, reply $reply: $shown', async ({ stored, reply, shown, kept }) => {
  const records = new Map([[countryData, JSON.stringify(stored)]])
  vi.stubGlobal('localStorage', memoryStorage(records))
  vi.stubGlobal('fetch', async () => Response.json(reply))
  queryClient.clear()
  const drawing = drawText(<Countries />)
  await vi.waitFor(() => expect(drawing.text()).toBe(shown))
  await vi.waitFor(() => expect(records.get(countryData)).toMatch(kept))
  drawing.remove()
})
