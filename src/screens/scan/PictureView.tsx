import { pickFile } from '@core/files'
import { useText } from '@core/i18n/useText'
import { Button } from '@ui/Button'
import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useEffect, useState } from 'react'
import { readPicture } from './readPicture'

/** Reads codes from pictures that the user picks. */
export function PictureView({ onCode }: { onCode(text: string): void }) {
  const text = useText()
  const [message, setMessage] = useState<'scan_defaultMsg' | 'scan_noQrcode' | 'scan_yesQrcode'>('scan_defaultMsg')
  const reading = useTask(async (picture: File) => {
    const code = await readPicture(picture, document.body.clientWidth).catch(error =>
      console.warn('The picture was not read', error),
    )
    setMessage(code ? 'scan_yesQrcode' : 'scan_noQrcode')
    if (code) onCode(code)
  })
  const pick = () => pickFile(file => file.type.startsWith('image/') && reading.run(file), 'image/*')
  // Asks for a picture at once if the web view has no camera interface.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once is enough
  useEffect(() => {
    if (!('mediaDevices' in navigator)) pick()
  }, [])

  return (
    <Screen>
      <Empty>
        <p role="status" className="words">
          {text(message)}
        </p>
      </Empty>
      <Button look="primary" wide busy={reading.busy} onClick={pick}>
        {text('scan_selectImg')}
      </Button>
    </Screen>
  )
}
