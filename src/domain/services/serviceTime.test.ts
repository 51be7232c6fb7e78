import { expect, test } from 'vitest'
import { phoneTime } from './serviceTime'

test.each(['2026-03-02 00:15:40', '2026-07-02 23:15'])('%s of the services is the same moment for the phone', text => {
  const shown = phoneTime(text)
  expect(shown).toHaveLength(text.length)
  expect(new Date(shown)).toEqual(new Date(`${text.replace(' ', 'T')}+08:00`))
})

test.each(['2026-03-02', '2026-13-02 00:15:40', '1772410540000', 'yesterday', ''])(
  'another text, such as %j, stays as it is',
  text => expect(phoneTime(text)).toBe(text),
)
