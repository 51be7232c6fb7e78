import type { Reply, ServicePeer, ServiceRequest } from '../peers.ts'
import { coins } from './coins.ts'

const pictures = new Map<string, readonly [colour: string, shape: string]>(Object.entries(coins))

/** Coin pictures of the maker's web site. */
export class WebSite implements ServicePeer {
  answer({ path }: ServiceRequest): Reply | undefined {
    const [, name = ''] = /^\/(\w+)\.png$/.exec(path) ?? []
    // Locked ZTK has the picture of ZTK.
    const [colour, shape] = pictures.get(name.replace(/^ztk\d$/, 'ztk')) ?? []
    if (!colour) return undefined
    const disc = `<circle cx="18" cy="18" r="18" fill="${colour}"/>`
    const body = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 36 36">${disc}<g fill="#fff">${shape}</g></svg>`
    // SVG in spite of the name: browsers go by the media type.
    return { status: 200, type: 'image/svg+xml', body }
  }

  refuse(text: string): Reply {
    return { status: 503, body: text }
  }
}
