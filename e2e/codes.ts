import { readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { prepareZXingModule as prepareReader, readBarcodes } from 'zxing-wasm/reader'
import { prepareZXingModule as prepareWriter, writeBarcode } from 'zxing-wasm/writer'

const binaryOf = (name: string) => ({
  wasmBinary: new Uint8Array(readFileSync(fileURLToPath(import.meta.resolve(`zxing-wasm/${name}`)))).buffer,
})
prepareReader({ overrides: binaryOf('reader/zxing_reader.wasm') })
prepareWriter({ overrides: binaryOf('writer/zxing_writer.wasm') })

/** What the QR codes on a picture say, such as a screenshot. */
export async function textsOfCodes(picture: Buffer): Promise<string[]> {
  const codes = await readBarcodes(new Uint8Array(picture), { formats: ['QRCode'] })
  return codes.map(({ text }) => text)
}

/** A PNG file. */
export async function pictureOfCode(text: string): Promise<Buffer> {
  const { image, error } = await writeBarcode(text, { scale: 8 })
  if (!image) throw new Error(error)
  return Buffer.from(await image.arrayBuffer())
}

const [width, height] = [640, 480]
/** Pixels for one square of the code. */
const scale = 8

/** Writes a film that Chromium takes for what the camera sees: a code that holds still on a grey table. */
export async function filmOfCode(text: string, file: string): Promise<void> {
  const { symbol } = await writeBarcode(text)
  const brightness = Buffer.alloc(width * height, 200)
  const left = (width - symbol.width * scale) >> 1
  const top = (height - symbol.height * scale) >> 1
  symbol.data.forEach((shade, square) => {
    const x = left + (square % symbol.width) * scale
    const y = top + Math.floor(square / symbol.width) * scale
    for (let row = y; row < y + scale; row++) brightness.fill(shade, row * width + x, row * width + x + scale)
  })
  const colour = Buffer.alloc((width * height) / 2, 128)
  const head = `YUV4MPEG2 W${width} H${height} F10:1 Ip A1:1 C420jpeg\nFRAME\n`
  writeFileSync(file, Buffer.concat([Buffer.from(head), brightness, colour]))
}
