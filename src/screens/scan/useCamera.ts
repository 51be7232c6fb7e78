import { useEffect, useState } from 'react'
import { closeCamera, openCamera } from './openCamera'

/** Opens a camera while the component is mounted. Undefined until the user has allowed it, null if there is none. */
export function useCamera(): MediaStream | null | undefined {
  const [camera, setCamera] = useState<MediaStream | null>()
  useEffect(() => {
    let hasLeft = false
    const opening = openCamera(navigator.mediaDevices)
    opening.then(
      stream => hasLeft || setCamera(stream),
      error => {
        console.info('No camera', error)
        if (!hasLeft) setCamera(null)
      },
    )
    return () => {
      hasLeft = true
      opening.then(closeCamera, () => {})
    }
  }, [])
  return camera
}
