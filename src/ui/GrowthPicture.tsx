import styles from './GrowthPicture.module.css'
import { TilePicture } from './TilePicture'

/** Tiles that rise to the right, for products that earn something. */
export function GrowthPicture() {
  return (
    <TilePicture className={styles['growth']} rows={['     4', '     4', '    34', '    34', '  2234', '112234']} />
  )
}
