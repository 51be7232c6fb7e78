import { gateway } from '@core/i18n/texts/gateway'
import { textsOf } from '@core/i18n/textsOf'
import { Copy } from 'lucide-react'
import { copyWithNotice } from './copyWithNotice'

const { useText } = textsOf(gateway)

/** Copies the value of the field that it stands in. */
export function CopyButton({ value }: { value: string }) {
  const text = useText()
  return (
    <button type="button" className="text-button" disabled={!value} onClick={() => copyWithNotice(value)}>
      <Copy className="icon" />
      {text('webapp.wallet.copy')}
    </button>
  )
}
