/** What Unicode calls default ignorable, and U+FFF9 to U+FFFC, which stand for notes and pictures in copies of chats and documents. */
const hidden = /[\p{DI}\ufff9-\ufffc]/gu

/** Returns a text without characters that do not show. Copies can hold them, such as soft hyphens in long words of web pages. */
export function visibleText(text: string): string {
  return text.replace(hidden, '')
}
