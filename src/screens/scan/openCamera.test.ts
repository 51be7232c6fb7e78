import { expect, test } from 'vitest'
import { openCamera } from './openCamera'

interface FakeCamera {
  id: string
  facingMode?: string
}

/** A phone that opens its first camera unless one is at the back or is asked for. */
function phone(cameras: readonly FakeCamera[]) {
  const open: string[] = []
  const getUserMedia: MediaDevices['getUserMedia'] = async constraints => {
    const { deviceId } = Object(constraints?.video)
    const camera =
      cameras.find(({ id }) => id === deviceId?.exact) ??
      cameras.find(({ facingMode }) => facingMode === 'environment') ??
      cameras[0]
    if (!camera) throw new DOMException('No device', 'NotFoundError')
    open.push(camera.id)
    const track = {
      getSettings: () => ({ deviceId: camera.id, facingMode: camera.facingMode }),
      stop: () => open.splice(open.indexOf(camera.id), 1),
    }
    return Object.assign(Object.create(null), { getTracks: () => [track], getVideoTracks: () => [track] })
  }
  const enumerateDevices: MediaDevices['enumerateDevices'] = async () =>
    [{ kind: 'audioinput', id: 'microphone' }, ...cameras.map(({ id }) => ({ kind: 'videoinput', id }))].map(
      ({ kind, id }) => Object.assign(Object.create(null), { kind, deviceId: id }),
    )
  return { open, devices: { getUserMedia, enumerateDevices } }
}

test.each([
  ['the one at the back', [{ id: 'a', facingMode: 'user' }, { id: 'b' }, { id: 'c', facingMode: 'environment' }], 'c'],
  ['the second where none says where it is', [{ id: 'a' }, { id: 'b' }, { id: 'c' }], 'b'],
  ['the only one', [{ id: 'a', facingMode: 'user' }], 'a'],
])('opens %s, and leaves no other open', async (_, cameras, opened) => {
  const { open, devices } = phone(cameras)
  await openCamera(devices)
  expect(open).toEqual([opened])
})

test('a phone without a camera has none to open', async () => {
  await expect(openCamera(phone([]).devices)).rejects.toThrow('No device')
})
