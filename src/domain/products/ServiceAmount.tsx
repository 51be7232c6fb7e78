import { useText } from '@core/i18n/useText'
import { replaceName } from '@domain/money/assetName'
import { plainNumber } from '@domain/money/plainNumber'
import { Digits } from '@ui/Digits'
import { Figure } from '@ui/Figure'
import { TextLoading } from '@ui/TextLoading'

interface Props {
  /** In whole units. Undefined while it is loading, null if it could not be read. */
  amount: string | number | null | undefined
  /** Its symbol. */
  asset?: string | undefined
  /** For the main number of a screen. Its fraction is less prominent. */
  size?: 'large' | 'hero'
}

/** An amount in the digits that the services have sent, with its coin: 12,480.5 ZTK. */
export function ServiceAmount({ amount, asset, size }: Props) {
  useText() // Some names contain a translated word.
  const Text = size ? Figure : Digits
  return (
    <span className={`amount ${size ?? ''}`}>
      {amount === undefined ? <TextLoading /> : <Text>{plainNumber(amount)}</Text>}
      {asset && (
        <>
          {' '}
          <small>{replaceName(asset).name}</small>
        </>
      )}
    </span>
  )
}
