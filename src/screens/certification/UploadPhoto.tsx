import { Screen } from '@ui/Screen'
import { ImageUpload } from './ImageUpload'
import { useText } from './text'

/** Uploads a single photo of the user with a document. */
export default function UploadPhoto() {
  const text = useText()
  return (
    <Screen>
      <ImageUpload label={text('webapp.account.certification.upload0')} />
    </Screen>
  )
}
