import { apiConfig } from '@core/config'
import { PickButton } from '@domain/services/photo/PickButton'
import { uploadImage } from '@domain/services/photo/uploadImage'
import { useUpload } from '@domain/services/photo/useUpload'
import { useState } from 'react'
import styles from './ImageUpload.module.css'

/**
 * Uploads a picture that is picked or dropped here, and shows what is stored. The file goes out as it is, with the location that
 * a camera has stored in it.
 */
export function ImageUpload({ label }: { label: string }) {
  const [address, setAddress] = useState('')
  const uploading = useUpload(async picture => setAddress(await uploadImage(apiConfig.upload, picture)))
  const drop = (files: FileList) => {
    const picture = [...files].find(({ type }) => type.startsWith('image/'))
    if (picture) uploading.run(picture)
  }
  return (
    // A file that is dropped beside a form would replace the app.
    <section
      aria-label={label}
      className={styles['upload']}
      onDragOver={event => event.preventDefault()}
      onDrop={event => {
        event.preventDefault()
        drop(event.dataTransfer.files)
      }}
    >
      {address && <img src={address} alt={label} onError={() => setAddress('')} />}
      <PickButton label={label} accept="image/*" busy={uploading.busy} onPicked={uploading.run} />
    </section>
  )
}
