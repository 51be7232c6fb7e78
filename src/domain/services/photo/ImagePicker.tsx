import { apiConfig } from '@core/config'
import { pickFile } from '@core/files'
import { FormBusy } from '@ui/fields/FormBusy'
import { LoadingMark } from '@ui/LoadingMark'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useTask } from '@ui/useTask'
import { Plus, X } from 'lucide-react'
import { useContext, useEffect, useState } from 'react'
import { useText } from '../text'
import styles from './ImagePicker.module.css'
import { recompress } from './recompress'
import { uploadImage } from './uploadImage'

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
  const uploading = useTask(async (picked: File) => {
    try {
      const photo = await recompress(picked)
      if (photo.size > MAX_BYTES) {
        NotificationActions.warning(text('webapp.account.certification.imageTooLarge'))
        return
      }
      const stored = await uploadImage(apiConfig.uploadImage, photo)
      setPicture(picked)
      onAddress(stored)
    } catch (error) {
      console.warn('The photo was not uploaded', error)
      NotificationActions.error(text('webapp.account.certification.uploadError'))
    }
  })

  if (picture && address)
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
  return (
    <button
      type="button"
      className={styles['picker']}
      aria-busy={uploading.busy}
      aria-label={`${text('webapp.account.certification.pickImage')}: ${label}`}
      onClick={() => !uploading.busy && pickFile(uploading.run, 'image/jpeg,image/jpg,image/png')}
    >
      {uploading.busy ? <LoadingMark /> : <Plus className="icon" />}
      {text('webapp.account.certification.pickImage')}
    </button>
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
