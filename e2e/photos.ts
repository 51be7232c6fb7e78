import type { Page } from '@playwright/test'

/** Where a camera held sideways notes that the picture has to be turned by a quarter. */
const turned = Buffer.from('ffe1002245786966000049492a0008000000010012010300010000000600000000000000', 'hex')

/** A photo 200 × 400 px, taken with the phone held upright: the colour above, blue below. */
export async function uprightPhoto(page: Page, colour: string) {
  const data = await page.evaluate(colour => {
    const canvas = document.createElement('canvas')
    ;[canvas.width, canvas.height] = [400, 200]
    const context = canvas.getContext('2d')
    for (const [place, fill] of [colour, 'blue'].entries()) {
      if (context) context.fillStyle = fill
      context?.fillRect(200 * place, 0, 200, 200)
    }
    return canvas.toDataURL('image/jpeg').split(',')[1] ?? ''
  }, colour)
  const jpeg = Buffer.from(data, 'base64')
  return {
    name: 'photo.jpg',
    mimeType: 'image/jpeg',
    buffer: Buffer.concat([jpeg.subarray(0, 2), turned, jpeg.subarray(2)]),
  }
}

/** The size of a stored photo, and its colours above and below, each part full or none: "200 400 #f00 #00f". */
export function lookOf(page: Page, address: string): Promise<string> {
  return page.evaluate(async address => {
    const reply = await fetch(address)
    const photo = await createImageBitmap(await reply.blob())
    const { width, height } = photo
    const context = new OffscreenCanvas(width, height).getContext('2d')
    context?.drawImage(photo, 0, 0)
    const colours = [0.25, 0.75].map(place => {
      const [...parts] = context?.getImageData(width / 2, height * place, 1, 1).data.subarray(0, 3) ?? []
      return `#${parts.map(part => (part > 127 ? 'f' : '0')).join('')}`
    })
    return [width, height, ...colours].join(' ')
  }, address)
}
