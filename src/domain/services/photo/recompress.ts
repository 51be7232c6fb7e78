/** Phones support no larger canvas. */
const MAX_PIXELS = 16_000_000
const QUALITY = 0.1

/**
 * Returns the picture as a small JPEG file, upright and without what the camera has stored in it, such as the location.
 * Transparent areas become white.
 */
export async function recompress(picture: File): Promise<File> {
  const bitmap = await createImageBitmap(picture)
  const scale = Math.min(1, Math.sqrt(MAX_PIXELS / (bitmap.width * bitmap.height)))
  const canvas = document.createElement('canvas')
  canvas.width = Math.floor(bitmap.width * scale)
  canvas.height = Math.floor(bitmap.height * scale)
  const context = canvas.getContext('2d', { alpha: false })
  if (context) {
    context.fillStyle = 'white'
    context.fillRect(0, 0, canvas.width, canvas.height)
    context.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
  }
  bitmap.close()
  const jpeg = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', QUALITY))
  if (!context || !jpeg) throw new Error('The canvas has no room for the picture')
  const [, subtype = ''] = picture.type.split('/')
  return new File([jpeg], `.${subtype || 'jpeg'}`, { type: 'image/jpeg' })
}
