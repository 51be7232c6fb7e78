import { apiConfig } from '@core/config'
import { serviceUrl } from '@core/http'
import { coinCode } from '@domain/money/assetName'
import { type ReactNode, useState } from 'react'
import styles from './CoinIcon.module.css'

/** The coin's picture from the maker's web site, or its first letter if there is none. The coin's name stands beside it. */
export function CoinIcon({ symbol }: { symbol: string }): ReactNode {
  const code = coinCode(symbol)
  const picture = serviceUrl(apiConfig.popularize, ['/static', `${code.toLowerCase()}.png`])
  const [missing, setMissing] = useState('')
  return picture === missing ? (
    <span className={`asset-icon ${styles['letter']}`} aria-hidden="true">
      {code.charAt(0)}
    </span>
  ) : (
    <img className="asset-icon" src={picture} alt="" onError={() => setMissing(picture)} />
  )
}
