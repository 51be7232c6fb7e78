/** Those that Unicode calls ignorable, and U+FFF9 to U+FFFC, which stand for notes and pictures in copies of chats and documents. */
const hidden = /[\p{DI}\ufff9-\ufffc]/gu

/** Returns a pasted text as it looks: copies can hold characters that do not show, such as marks where a long word may break. */
export function visibleText(text: string): string {
  return text.replace(hidden, '')
}
