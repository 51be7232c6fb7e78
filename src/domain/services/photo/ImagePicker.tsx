import { apiConfig } from '@core/config'
import { FormBusy } from '@ui/fields/FormBusy'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { X } from 'lucide-react'
import { useContext, useEffect, useState } from 'react'
import { useText } from '../text'
import styles from './ImagePicker.module.css'
import { PickButton } from './PickButton'
import { hidesPictures, recompress } from './recompress'
import { uploadImage } from './uploadImage'
import { useUpload } from './useUpload'

/** Maximum size of an uploaded photo. */
const MAX_BYTES = 2 * 1024 * 1024

interface ImagePickerProps {
  /** What the photo shows. */
  label: string
  /** Where the photo is stored, "" for none. */
  address: string
  onAddress(address: string): void
}

/** Uploads one photo that the user picks. The thumbnail is the local picture. */
export function ImagePicker({ label, address, onAddress }: ImagePickerProps) {
  const text = useText()
  const isFormBusy = useContext(FormBusy)
  const [picture, setPicture] = useState<File>()
  const uploading = useUpload(async picked => {
    if (hidesPictures()) {
      NotificationActions.warning(text('webapp.account.certification.imageHidden'))
      return
    }
    const photo = await recompress(picked)
    if (photo.size > MAX_BYTES) {
      NotificationActions.warning(text('webapp.account.certification.imageTooLarge'))
      return
    }
    const stored = await uploadImage(apiConfig.uploadImage, photo)
    setPicture(picked)
    onAddress(stored)
  })
  if (!picture || !address) {
    const accept = 'image/jpeg,image/jpg,image/png'
    return <PickButton label={label} accept={accept} busy={uploading.busy} onPicked={uploading.run} />
  }
  return (
    <div className={`${styles['picker']} ${styles['picked']}`}>
      <Thumbnail picture={picture} label={label} />
      <button
        type="button"
        className="icon-button"
        disabled={isFormBusy}
        aria-label={`${text('webapp.account.certification.removeImage')}: ${label}`}
        onClick={() => onAddress('')}
      >
        <X className="icon" />
      </button>
    </div>
  )
}

function Thumbnail({ picture, label }: { picture: File; label: string }) {
  const [url, setUrl] = useState<string>()
  useEffect(() => {
    const created = URL.createObjectURL(picture)
    setUrl(created)
    return () => URL.revokeObjectURL(created)
  }, [picture])
  return <img src={url} alt={label} />
}
