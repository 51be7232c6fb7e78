import { NotificationActions } from '@ui/messages/NotificationActions'
import { useTask } from '@ui/useTask'
import { text } from '../text'

/** Runs one upload at a time. Shows a notice if it fails. */
export function useUpload(upload: (picture: File) => Promise<void>) {
  return useTask(async (picture: File) => {
    try {
      await upload(picture)
    } catch (error) {
      console.warn('The picture was not uploaded', error)
      NotificationActions.error(text('webapp.account.certification.uploadError'))
    }
  })
}
