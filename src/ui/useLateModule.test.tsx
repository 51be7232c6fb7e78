import { drawText } from '@testing/drawText'
import { afterEach, expect, test, vi } from 'vitest'
import { useLateModule } from './useLateModule'

const load = vi.fn(async () => ({ name: 'carousel' }))
const Late = () => useLateModule(load)?.name ?? 'without'

afterEach(() => vi.useRealTimers())

test('a module whose file was lost is loaded again', async () => {
  vi.useFakeTimers()
  load.mockRejectedValueOnce(new Error('lost'))
  const page = drawText(<Late />)
  await vi.advanceTimersByTimeAsync(1_000)
  expect(page.text()).toBe('without')
  await vi.advanceTimersByTimeAsync(5_000)
  vi.useRealTimers()
  await vi.waitUntil(() => page.text() === 'carousel')
  page.remove()
})
