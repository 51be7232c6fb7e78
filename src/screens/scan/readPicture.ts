import { readQr } from './readQr'

/** Maximum width at which a photo is read. A small code needs its details; more only costs memory. */
const MOST_DETAILED = 2048

/** Reads the picture at the width of the screen first: this is quick, and removes the noise of a photo. */
export async function readPicture(file: File, shownWidth: number): Promise<string | undefined> {
  const picture = await createImageBitmap(file)
  const read = (width: number) => readQr(picture, width, Math.trunc(width / (picture.width / picture.height)))
  return (await read(shownWidth)) ?? read(Math.min(picture.width, MOST_DETAILED))
}
