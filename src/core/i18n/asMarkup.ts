const ESCAPES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
}

/** Where markup is shown, as in notices, this shows what others wrote as it stands. */
export function asMarkup(value: string | number): string {
  return String(value).replace(/[&<>"']/g, sign => ESCAPES[sign] ?? sign)
}
