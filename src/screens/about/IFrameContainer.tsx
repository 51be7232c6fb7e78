import { Screen } from '@ui/Screen'
import { TilePicture } from '@ui/TilePicture'
import styles from './IFrameContainer.module.css'

/** Stands for a trading page outside the app: one picture as high as the screen. */
export default function IFrameContainer() {
  return (
    <Screen flush>
      <div className={styles['picture']} data-ground="ink">
        <TilePicture rows={['      4', '     44', '  3  34', ' 33 334', ' 222333', '1122233', '1111222']} />
      </div>
    </Screen>
  )
}
