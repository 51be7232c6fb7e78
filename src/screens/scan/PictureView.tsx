import { useText } from '@core/i18n/useText'
import { Button } from '@ui/Button'
import { Empty } from '@ui/Empty'
import { useErrand } from '@ui/useErrand'
import { type ChangeEvent, useEffect, useRef, useState } from 'react'
import { readPicture } from './readPicture'

/** Reads codes from pictures that the user picks. */
export function PictureView({ onCode }: { onCode(text: string): void }) {
  const text = useText()
  const input = useRef<HTMLInputElement>(null)
  const [message, setMessage] = useState<'scan_defaultMsg' | 'scan_noQrcode' | 'scan_yesQrcode'>('scan_defaultMsg')
  useEffect(() => {
    if (!('mediaDevices' in navigator)) input.current?.click()
  }, [])

  const reading = useErrand(async (picture: File, width: number) => {
    const code = await readPicture(picture, width).catch(error => console.warn('The picture was not read', error))
    setMessage(code ? 'scan_yesQrcode' : 'scan_noQrcode')
    if (code) onCode(code)
  })
  const pick = ({ currentTarget }: ChangeEvent<HTMLInputElement>) => {
    const [file] = currentTarget.files ?? []
    if (file?.type.startsWith('image/')) reading.run(file, document.body.clientWidth)
    // The same picture may be picked again.
    currentTarget.value = ''
  }
  return (
    <main className="screen">
      <Empty>
        <p role="status">{text(message)}</p>
      </Empty>
      <Button look="primary" wide busy={reading.busy} onClick={() => input.current?.click()}>
        {text('scan_selectImg')}
      </Button>
      <input ref={input} type="file" accept="image/*" hidden onChange={pick} />
    </main>
  )
}
