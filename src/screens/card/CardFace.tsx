import styles from './CardFace.module.css'
import cardFace from './cardFace.svg'

/** The front of a card. `picture`: the image of the user's own card, a PNG as base64. */
export function CardFace({ picture }: { picture?: string | undefined }) {
  return (
    <img className={styles['face']} src={picture ? `data:image/png;base64,${picture}` : cardFace} alt="Zorb Tessel" />
  )
}
