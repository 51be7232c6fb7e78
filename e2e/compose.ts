import { expect, type Locator } from '@playwright/test'

/** Types as phone keyboards do, which send the whole word with each letter. It can still change when this resolves. */
export async function compose(field: Locator, word: string): Promise<void> {
  await field.focus()
  const keyboard = await field.page().context().newCDPSession(field.page())
  for (let end = 1; end <= word.length; end++) {
    const text = word.slice(0, end)
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end })
    await expect(field).toHaveValue(text)
  }
}
