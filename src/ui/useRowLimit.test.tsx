import { nextPaint } from '@core/nextPaint'
import { drawText } from '@testing/drawText'
import { expect, test, vi } from 'vitest'
import { useRowLimit } from './useRowLimit'

const List = ({ rows }: { rows: readonly string[] }) => rows.slice(0, useRowLimit(rows.length))
const rows = (text: string, count: number) => Array<string>(count).fill(text)

test('a long list shows its first rows at once and soon all of them, as they are by then', async () => {
  const page = drawText(<List rows={[]} />)
  await nextPaint()
  page.draw(<List rows={rows('a', 300)} />)
  expect(page.text()).toBe('a'.repeat(12))
  page.draw(<List rows={rows('b', 301)} />)
  expect(page.text()).toBe('b'.repeat(12))
  await vi.waitUntil(() => page.text() === 'b'.repeat(301))

  page.draw(<List rows={[]} />)
  expect(page.text()).toBe('')
  page.draw(<List rows={rows('c', 500)} />)
  await vi.waitUntil(() => page.text() === 'c'.repeat(500))
  page.remove()
})
