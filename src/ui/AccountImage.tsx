import { Identicon, type PictureSize } from './Identicon'

interface AccountImageProps {
  /** Name of the account. */
  account?: string | undefined
  /** Address of a picture to show instead of the pattern. */
  image?: string | undefined
  size?: PictureSize
}

const usual: PictureSize = { height: 120, width: 120 }

/** Shows the picture of an account: a pattern made from its name. Without an account, an empty frame. */
export function AccountImage({ account = '', image, size = usual }: AccountImageProps) {
  return (
    <span className="account-image">
      {image ? <img src={image} alt="" /> : account ? <Identicon account={account} size={size} /> : <canvas />}
    </span>
  )
}
