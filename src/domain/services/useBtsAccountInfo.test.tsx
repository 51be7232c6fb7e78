import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { expect, test, vi } from 'vitest'
import { useBtsAccountInfo } from './useBtsAccountInfo'
import { contactsOf } from './verification/contactsOf'

function Contacts() {
  const { data, loading } = useBtsAccountInfo()
  return loading
    ? 'loading'
    : JSON.stringify(data && [data.realNameFlag, ...contactsOf(data).map(({ masked }) => masked)])
}

test.each([
  [{ userMobile: 8613812346027, emailAddress: null, realNameFlag: 3 }, '[3,"138****6027"]'],
  [{ userMobile: '', emailAddress: 'marble@quarry.example', realNameFlag: '3' }, '[0,"mar****mple"]'],
  [null, '[0]'],
])('%j reads %s', async (data, shown) => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  vi.stubGlobal('fetch', async () => Response.json({ code: '1', data }))
  const drawing = drawText(<Contacts />)
  await vi.waitFor(() => expect(drawing.text()).toBe(shown))
  drawing.remove()
})
