/** The bare text of some markup. A parsed document runs nothing and loads nothing. */
export function PlainHtml({ html }: { html: string }) {
  return <div>{new DOMParser().parseFromString(html, 'text/html').body.textContent}</div>
}
