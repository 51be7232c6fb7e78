import { strengthOf } from './strengthOf'

addEventListener('message', ({ data }: MessageEvent<string>) => postMessage(strengthOf(data)))
