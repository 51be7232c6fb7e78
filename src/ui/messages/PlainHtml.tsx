/** The bare text of some markup, each block on a line of its own. A parsed document runs nothing and loads nothing. */
export function PlainHtml({ html }: { html: string }) {
  const lines = html.replace(/<(br|\/(p|div|li|h[1-4]))\b/gi, '\n$&')
  const { textContent } = new DOMParser().parseFromString(lines, 'text/html').body
  return <div style={{ whiteSpace: 'pre-line' }}>{textContent.trim()}</div>
}
