/** Phones support no larger canvas. */
const MAX_PIXELS = 16_000_000
const QUALITY = 0.1

/**
 * Returns the picture as a small JPEG file, upright and without what the camera has stored in it, such as the location.
 * Transparent areas become white.
 */
export async function recompress(picture: File): Promise<File> {
  const url = URL.createObjectURL(picture)
  try {
    // Not `createImageBitmap`: in some web views it ignores the orientation of photos.
    const image = new Image()
    image.src = url
    await image.decode()
    const [, subtype] = picture.type.split('/')
    return new File([await encode(image)], `.${subtype || 'jpeg'}`, { type: 'image/jpeg' })
  } finally {
    URL.revokeObjectURL(url)
  }
}

/** Whether the browser returns noise when a page reads a canvas, against tracking. It would be uploaded in place of the photo. */
export function hidesPictures(): boolean {
  const empty = document.createElement('canvas').getContext('2d')?.getImageData(0, 0, 9, 9)
  return empty?.data.some(part => part > 15) ?? false
}

async function encode(image: HTMLImageElement): Promise<Blob> {
  const { naturalWidth, naturalHeight } = image
  const scale = Math.min(1, Math.sqrt(MAX_PIXELS / (naturalWidth * naturalHeight)))
  const canvas = document.createElement('canvas')
  canvas.width = Math.floor(naturalWidth * scale)
  canvas.height = Math.floor(naturalHeight * scale)
  const context = canvas.getContext('2d', { alpha: false })
  if (!context) throw new Error('The canvas has no room for the picture')
  context.fillStyle = 'white'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(image, 0, 0, canvas.width, canvas.height)
  const jpeg = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', QUALITY))
  if (!jpeg) throw new Error('The picture could not be encoded')
  return jpeg
}
