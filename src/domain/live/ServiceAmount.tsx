import { useText } from '@core/i18n/useText'
import { replaceName } from '@domain/money/assetName'
import { plainNumber } from '@domain/money/plainNumber'
import { TextLoading } from '@ui/TextLoading'

interface Props {
  /** In whole units. Undefined while it is loading. */
  amount: string | number | undefined
  /** Its symbol. */
  asset?: string | undefined
  /** The number that a screen is about. Its fraction steps back. */
  size?: 'large' | 'hero'
}

/** An amount in the digits that the services have sent: "12480.5 ZTK". */
export function ServiceAmount({ amount, asset, size }: Props) {
  useText() // Some names hold a word.
  return (
    <span className={`amount ${size ?? ''}`}>
      {amount === undefined ? (
        <TextLoading />
      ) : size ? (
        <LargeNumber number={plainNumber(amount)} />
      ) : (
        plainNumber(amount)
      )}
      {asset && (
        <>
          {' '}
          <small>{replaceName(asset).name}</small>
        </>
      )}
    </span>
  )
}

/** Below one, the fraction is all there is. */
function LargeNumber({ number }: { number: string }) {
  const point = number.indexOf('.')
  if (point < 0 || Math.abs(Number(number)) < 1) return number
  return (
    <>
      {number.slice(0, point)}
      <i>{number.slice(point)}</i>
    </>
  )
}
