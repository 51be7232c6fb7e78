import { memoryStorage } from '@testing/memoryStorage'
import { openNewPage } from '@testing/pages'
import { expect, test, vi } from 'vitest'

const records = new Map<string, string>()
vi.stubGlobal('localStorage', memoryStorage(records))

async function openPage() {
  openNewPage()
  const { loginOut } = await import('@domain/accounts/userEvents')
  const { announcePayment, watchPayments } = await import('./latestPayment')
  return { pay: announcePayment, openForm: watchPayments, logOut: loginOut }
}

test('a page asks about none of its own payments, also after a log-out, a restart or with full storage', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  for (const start of ['first', 'second']) {
    const { pay, openForm, logOut } = await openPage()
    const forms = [openForm()]
    const payUnstored = () => {
      vi.spyOn(records, 'set').mockImplementationOnce(() => {
        throw new DOMException('full', 'QuotaExceededError')
      })
      pay()
    }
    for (const event of [pay, pay, logOut, pay, payUnstored, logOut, payUnstored, pay]) {
      event()
      forms.push(openForm())
      const answers = forms.flatMap(form => [form.isPaidElsewhere(), form.mustAsk()])
      expect(await Promise.all(answers), `${start} start`).not.toContain(true)
    }
  }
})

test('each open form asks once about what another page has paid, also after a log-out', async () => {
  const [page, other] = [await openPage(), await openPage()]
  const [first, second] = [page.openForm(), page.openForm()]
  other.pay()
  other.logOut()
  expect([await first.mustAsk(), await first.mustAsk()]).toEqual([true, false])
  page.pay()
  expect(await page.openForm().mustAsk()).toBe(false)
  expect([await second.mustAsk(), await second.mustAsk(), second.isPaidElsewhere()]).toEqual([true, false, true])
  other.logOut()
  expect(await first.mustAsk()).toBe(false)
  other.pay()
  expect(await first.mustAsk()).toBe(true)
})

test('a payment is noticed although the storage was full before the first one', async () => {
  records.clear()
  const [page, other] = [await openPage(), await openPage()]
  const form = page.openForm()
  // What is stored can only be replaced by something that is as long.
  vi.spyOn(records, 'set').mockImplementation((key, value) => {
    if (value.length > (records.get(key)?.length ?? -1)) throw new DOMException('full', 'QuotaExceededError')
    return Map.prototype.set.call(records, key, value)
  })
  other.pay()
  expect(await form.mustAsk()).toBe(true)
})
