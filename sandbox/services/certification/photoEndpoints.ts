import { always, type Call, type Endpoints, type Office, segmentOf } from '../endpoint.ts'
import { Refusal } from '../Refusal.ts'
import { pictureType } from './Photos.ts'

/** Uploads, which come without the app's headers. */
export const photoEndpoints: Endpoints = {
  'POST /file/uploadImage': {
    form: 'bare',
    isOpen: always,
    answer: (call, office) => upload(call, office, type => type === 'image/jpeg'),
  },
  'POST /file/upload': {
    form: 'bare',
    isOpen: always,
    answer: upload,
  },

  'GET /file/*': {
    form: 'bare',
    isOpen: always,
    file(call, { photos }) {
      const photo = photos.get(segmentOf(call))
      if (!photo) return { status: 404, body: 'There is no such photo.' }
      return { status: 200, type: pictureType(photo.bytes) ?? '', body: photo.bytes }
    },
  },
}

/** Stores the picture and returns its address. */
function upload({ request }: Call, { photos }: Office, accepts = (_type: string) => true): string {
  // The app takes an empty address for a failed upload.
  const refuse = (text: string) => new Refusal(text, '0', '')
  const parts = [...(request.form ?? [])]
  const [, address] = parts[0] ?? []
  const [, file] = parts[1] ?? []
  if (
    parts.map(([name]) => name).join() !== 'upload_preset,file' ||
    typeof address !== 'string' ||
    typeof file !== 'object'
  )
    throw refuse('The parts of an upload are upload_preset and file, in this order.')
  if (!isOwnAddress(address, request)) throw refuse('upload_preset must be the address of the upload.')
  const type = pictureType(file.bytes)
  if (type === undefined || !accepts(type)) throw refuse('Pictures of this type are not accepted.')
  return photos.store(address, file.bytes)
}

function isOwnAddress(address: string, { headers, path }: Call['request']): boolean {
  const { host, pathname } = new URL(address)
  return host === headers['host'] && pathname.endsWith(path)
}
