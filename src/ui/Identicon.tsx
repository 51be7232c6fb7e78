import { hash } from '@chainlib/ecc/hash'
import { type JdenticonConfig, update } from 'jdenticon'
import { useEffect, useRef, useState } from 'react'

export interface PictureSize {
  /** In pixels. */
  readonly height: number
  readonly width: number
}

const look: JdenticonConfig = { backColor: '#ffffff', padding: 0.15 }

let count = 0

/** A pattern that is always the same for the same account name. */
export function Identicon({ account, size }: { account: string; size: PictureSize }) {
  const surface = useRef<HTMLCanvasElement>(null)
  const [id] = useState(() => `identicon_${account}${++count}`)
  // Twice the pixels, for dense screens.
  const [width, height] = [size.width * 2, size.height * 2]
  const pattern = account && hash.sha1(account, 'hex')

  // A change of its size clears the canvas.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    if (surface.current && pattern) update(surface.current, pattern, look)
  }, [pattern, width, height])

  return <canvas ref={surface} id={id} width={width} height={height} data-jdenticon-hash={pattern} />
}
