import { readQr } from './readQr'

/** A small code in a large photo needs its details; beyond this width it only costs memory. */
const MAX_WIDTH = 2048

/** Reads the picture at the width of the screen first: this is quick, and removes the noise of a photo. */
export async function readPicture(file: File, shownWidth: number): Promise<string | undefined> {
  const picture = await createImageBitmap(file)
  const read = (width: number) => readQr(picture, width, Math.trunc(width / (picture.width / picture.height)))
  return (await read(shownWidth)) ?? read(Math.min(picture.width, MAX_WIDTH))
}
