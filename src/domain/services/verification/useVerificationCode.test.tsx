import { refreshReads } from '@core/freshReads'
import { AccountActions } from '@domain/user/AccountActions'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import type { LoginRequests } from '../session/loginRequests'
import { useVerificationCode } from './useVerificationCode'

let step: ReturnType<typeof useVerificationCode>
function Step({ login }: { login?: LoginRequests }) {
  step = useVerificationCode(login ? { scene: '17', login } : { scene: '07' }, () => {})
  return `${step.contacts?.length} ${step.contact?.receiver}`
}

test('a code stays with the contact that it was sent to, also if another one is bound meanwhile', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  let data = { emailAddress: 'marble@quarry.example', userMobile: '' }
  vi.stubGlobal('fetch', async () => Response.json({ code: '1', data }))
  const drawing = drawText(<Step />)
  await vi.waitFor(() => expect(drawing.text()).toBe('1 marble@quarry.example'))
  await step.ask()
  data = { ...data, userMobile: '+8613812346027' }
  await refreshReads()
  await vi.waitFor(() => expect(drawing.text()).toBe('2 marble@quarry.example'))
  drawing.remove()
})

test('a code that is read while the phone unloads the page is still that of its contact', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const data = { emailAddress: 'marble@quarry.example', userMobile: '+8613812346027' }
  vi.stubGlobal('fetch', async () => Response.json({ code: '1', data }))
  const first = drawText(<Step />)
  await vi.waitFor(() => expect(first.text()).toBe('2 +8613812346027'))
  step.choose('email')
  await vi.waitFor(() => expect(first.text()).toBe('2 marble@quarry.example'))
  await step.ask()
  first.remove()
  const next = drawText(<Step />)
  await vi.waitFor(() => expect(next.text()).toBe('2 marble@quarry.example'))
  next.remove()
})

test('a login says so if the services do not check its code', async () => {
  const get = async () => ({ kind: 'done', data: { emailAddress: 'marble@quarry.example', userMobile: '' } })
  const postSecurely = async () => ({ kind: 'session', isOver: false })
  const login = { account: { name: 'marble-21' }, get, postSecurely } as unknown as LoginRequests
  const drawing = drawText(<Step login={login} />)
  await vi.waitFor(() => expect(drawing.text()).toBe('1 marble@quarry.example'))
  flushSync(() => step.setCode('123456'))
  step.verifying.run()
  await vi.waitFor(() => expect(step.verifying.error).toContain('验证失败'))
  drawing.remove()
})

test('a reply to a code request of the previous user is no error', async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  AccountActions.linkAccount('harbor-7')
  const data = { emailAddress: 'marble@quarry.example', userMobile: '' }
  vi.stubGlobal('fetch', async () => Response.json({ code: '1', data }))
  const drawing = drawText(<Step />)
  await vi.waitFor(() => expect(drawing.text()).toBe('1 marble@quarry.example'))
  const asking = step.ask()
  AccountActions.linkAccount('marble-21')
  expect(await asking).toBe(false)
  drawing.remove()
})
