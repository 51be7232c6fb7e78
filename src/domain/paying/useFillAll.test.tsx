import { drawText } from '@testing/drawText'
import { expect, test } from 'vitest'
import { useFillAll } from './useFillAll'

interface Entry {
  text: string
  all?: string
  asset: string
}

let entry: Entry
let fillAll: () => void
const setText = (text: string) => {
  entry = { ...entry, text }
}
function Form() {
  fillAll = useFillAll({ text: entry.text, setText }, entry.all, entry.asset)
  return entry.text
}

test.each<[what: string, tapped: Entry, later: Partial<Entry>, text: string]>([
  ['a known balance is filled in at once', { text: '2', all: '50', asset: 'ZTK' }, {}, '50'],
  ['one that is not known yet, as soon as it is', { text: '2', asset: 'ZTK' }, { all: '50' }, '50'],
  ['but not over what the user has typed since', { text: '2', asset: 'ZTK' }, { all: '50', text: '3' }, '3'],
  ['nor for another asset', { text: '2', asset: 'ZTK' }, { all: '50', asset: 'BTC' }, '2'],
])('%s', (_, tapped, later, text) => {
  entry = tapped
  const form = drawText(<Form />)
  fillAll()
  form.draw(<Form />)
  entry = { ...entry, ...later }
  form.draw(<Form />)
  form.remove()
  expect(entry.text).toBe(text)
})
