import type { ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { createRoot, type Root } from 'react-dom/client'

/** The part of the DOM that React needs to render elements and texts. */
class PageNode {
  readonly nodeType: number
  readonly ownerDocument: PageNode | null
  readonly nodeName = 'DIV'
  readonly tagName = 'DIV'
  readonly namespaceURI = 'http://www.w3.org/1999/xhtml'
  readonly children: PageNode[] = []
  nodeValue = ''

  constructor(nodeType: number, ownerDocument: PageNode | null, text = '') {
    this.nodeType = nodeType
    this.ownerDocument = ownerDocument
    this.nodeValue = text
  }

  get firstChild(): PageNode | undefined {
    return this.children[0]
  }

  get lastChild(): PageNode | undefined {
    return this.children.at(-1)
  }

  get textContent(): string {
    return this.nodeValue + this.children.map(child => child.textContent).join('')
  }

  set textContent(text: string) {
    this.children.length = 0
    this.nodeValue = text
  }

  createElement(): PageNode {
    return new PageNode(1, this)
  }

  /** Creates the elements of an SVG. */
  createElementNS(): PageNode {
    return this.createElement()
  }

  createTextNode(text: string): PageNode {
    return new PageNode(3, this, text)
  }

  appendChild(child: PageNode): void {
    this.insertBefore(child)
  }

  insertBefore(child: PageNode, next?: PageNode): void {
    this.removeChild(child)
    this.children.splice(next ? this.children.indexOf(next) : this.children.length, 0, child)
  }

  removeChild(child: PageNode): void {
    const index = this.children.indexOf(child)
    if (index >= 0) this.children.splice(index, 1)
  }

  querySelectorAll(): readonly PageNode[] {
    return []
  }

  addEventListener(): void {}
  setAttribute(): void {}
  removeAttribute(): void {}
}

interface Drawing {
  /** Returns the rendered text. */
  text(): string
  draw(node: ReactNode): void
  remove(): void
}

/** Renders components without a DOM, for unit tests and benchmarks. */
export function drawText(node: ReactNode): Drawing {
  const page = new PageNode(9, null)
  Object.assign(globalThis, { window: globalThis, document: page, HTMLIFrameElement: PageNode })
  const container = page.createElement()
  const root: Root = Reflect.apply(createRoot, undefined, [container])
  const draw = (next: ReactNode) => flushSync(() => root.render(next))
  draw(node)
  return { text: () => container.textContent, draw, remove: () => flushSync(() => root.unmount()) }
}
