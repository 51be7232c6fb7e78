import { expect, test } from 'vitest'
import { asMarkup } from './asMarkup'
import { plainText } from './plainText'

test.each([
  ['At least <b>10</b> USDT', 'At least 10 USDT'],
  ['<p>Closed.</p><p class="x">Open at 9:00</p>', 'Closed.\nOpen at 9:00'],
  ['1 < 2 & 3 > 2', '1 < 2 & 3 > 2'],
  [asMarkup('a<b> & "c" \'d\' &lt;'), 'a<b> & "c" \'d\' &lt;'],
  ['&hearts; &#20320;', '&hearts; 你'],
])('%j reads %j', (markup, text) => expect(plainText(markup)).toBe(text))
