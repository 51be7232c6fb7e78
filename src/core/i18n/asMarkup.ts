const ESCAPES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
}

/** Escapes a text for markup, so that it shows as it is. */
export function asMarkup(value: string | number): string {
  return String(value).replace(/[&<>"']/g, sign => ESCAPES[sign] ?? sign)
}
