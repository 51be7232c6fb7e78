import { useEffect, useState } from 'react'
import { closeCamera, openCamera } from './openCamera'

/** Open as long as its component. Undefined until the user has allowed it, null where there is none to open. */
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
