/** Resolution that a small code needs. Both sides are set, because browsers cut the picture to any other shape. */
const size = { width: { ideal: 1280 }, height: { ideal: 720 } }

/**
 * Opens the rear camera. If no camera is labelled as such, the second of the list: the first one is mostly at the
 * front.
 */
export async function openCamera(
  devices: Pick<MediaDevices, 'enumerateDevices' | 'getUserMedia'>,
): Promise<MediaStream> {
  const stream = await devices.getUserMedia({ video: { ...size, facingMode: 'environment' } })
  const opened = stream.getVideoTracks()[0]?.getSettings()
  if (opened?.facingMode === 'environment') return stream
  // Browsers name the cameras only while one is open.
  const cameras = (await devices.enumerateDevices()).filter(({ kind }) => kind === 'videoinput')
  const deviceId = (cameras[1] ?? cameras[0])?.deviceId
  if (!deviceId || deviceId === opened?.deviceId) return stream
  closeCamera(stream)
  return devices.getUserMedia({ video: { ...size, deviceId: { exact: deviceId } } })
}

export function closeCamera(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop()
}
