import { mobileSite } from '@core/config'
import { Screen } from '@ui/Screen'
import { TilePicture } from '@ui/TilePicture'
import styles from './IFrameContainer.module.css'

/** As high as the screen: a picture of a computer, and the address at which its browser finds this app. */
export default function IFrameContainer() {
  return (
    <Screen flush>
      <div className={styles['picture']} data-ground="ink">
        <div className={styles['computer']}>
          <TilePicture rows={['      4', '     44', '  3  34', ' 33 334', ' 222333', '1122233', '1111222']} />
        </div>
        <p>{mobileSite.replace(/^https?:\/\//, '')}</p>
      </div>
    </Screen>
  )
}
