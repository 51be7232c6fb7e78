import { recompress } from '../../src/domain/services/photo/recompress'

/** 12 megapixels with many edges, as a camera takes them. */
async function drawPhoto(): Promise<File> {
  const canvas = new OffscreenCanvas(4000, 3000)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('no canvas')
  for (let place = 0; place < 50_000; place++) {
    context.fillStyle = `hsl(${(place * 7) % 360} 40% ${(place * 13) % 100}%)`
    context.fillRect((place * 7919) % 4000, (place * 104_729) % 3000, 40, 30)
  }
  return new File([await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 })], 'photo.jpg', {
    type: 'image/jpeg',
  })
}

const ways = {
  recompress,
  async 'decode and encode'(photo: File) {
    const bitmap = await createImageBitmap(photo)
    const canvas = new OffscreenCanvas(bitmap.width, bitmap.height)
    canvas.getContext('2d')?.drawImage(bitmap, 0, 0)
    return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.1 })
  },
}
export type Way = keyof typeof ways

declare global {
  /** Returns the longest time in ms for which the main thread did nothing else. */
  var longestBlock: (way: Way) => Promise<number>
}

const photo = drawPhoto()

globalThis.longestBlock = async way => {
  const picture = await photo
  const { port1, port2 } = new MessageChannel()
  let longest = 0
  let last = performance.now()
  const note = () => {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
  }
  port1.onmessage = () => {
    note()
    port2.postMessage('')
  }
  port2.postMessage('')
  await ways[way](picture)
  note()
  port1.close()
  return longest
}
