import { fileMissing } from '@core/missingFiles'
import { prepareZXingModule, purgeZXingModule, readBarcodes } from 'zxing-wasm/reader'
import reader from 'zxing-wasm/reader/zxing_reader.wasm?url'

// Otherwise the library would load its .wasm file from a foreign host.
const overrides = { locateFile: () => reader }

/** Returns the text of a QR code in a picture that is read at the given size, if there is one. */
export async function readQr(picture: CanvasImageSource, width: number, height: number): Promise<string | undefined> {
  prepareZXingModule({ overrides })
  const pixels = pixelsOf(picture, width, height)
  try {
    const [code] = await readBarcodes(pixels, { formats: ['QRCode'], textMode: 'Plain', maxNumberOfSymbols: 1 })
    return code?.text || undefined
  } catch (error) {
    // The library would use a failed download again.
    purgeZXingModule()
    return fileMissing(error)
  }
}

function pixelsOf(picture: CanvasImageSource, width: number, height: number): ImageData {
  const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')
  if (!context) throw new Error('There is no memory left for the picture.')
  context.imageSmoothingQuality = 'high'
  // Transparent pixels would count as black.
  context.fillStyle = 'white'
  context.fillRect(0, 0, width, height)
  context.drawImage(picture, 0, 0, width, height)
  return context.getImageData(0, 0, width, height)
}
