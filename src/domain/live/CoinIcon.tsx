import { apiConfig } from '@core/config'
import { serviceUrl } from '@core/http'
import { coinCode, foreignPrefix } from '@domain/money/assetName'
import { type ReactNode, useState } from 'react'
import styles from './CoinIcon.module.css'

interface CoinIconProps {
  symbol: string
  /** The address of its picture. Without one, or if it does not load: that of the maker's web site. */
  logo?: string
}

/** The coin's picture, or its first letter if there is none. The coin's name stands beside it. */
export function CoinIcon({ symbol, logo }: CoinIconProps): ReactNode {
  const code = foreignPrefix(symbol) ? symbol : coinCode(symbol)
  const [missing, setMissing] = useState<readonly string[]>([])
  const pictures = [logo, serviceUrl(apiConfig.popularize, ['/static', `${code.toLowerCase()}.png`])]
  const picture = pictures.find(address => address && !missing.includes(address))
  return picture ? (
    <img className="asset-icon" src={picture} alt="" onError={() => setMissing([...missing, picture])} />
  ) : (
    <span className={`asset-icon ${styles['letter']}`} aria-hidden="true">
      {code.charAt(0)}
    </span>
  )
}
