import { expect, test } from 'vitest'
import { World } from '../world.ts'
import { LocalSocket } from './LocalSocket.ts'

function open(world: World, url: string) {
  const Socket = LocalSocket.to(world.chain, world)
  const socket = new Socket(url)
  const events: string[] = []
  for (const name of ['open', 'error', 'close']) socket.addEventListener(name, () => events.push(name))
  const closed = new Promise(resolve => socket.addEventListener('close', resolve))
  return { socket, events, closed }
}

test('carries calls and answers, and closes when the world cuts it', async () => {
  const world = new World('test')
  const { socket, events, closed } = open(world, 'ws://node.example/ws/1')
  expect(() => socket.send('x')).toThrow('connecting')
  await new Promise(resolve => socket.addEventListener('open', resolve))
  const answer = new Promise(resolve => {
    socket.onmessage = ({ data }) => resolve(JSON.parse(data))
  })
  socket.send(JSON.stringify({ method: 'call', params: [1, 'login', ['', '']], id: 1 }))
  expect(await answer).toEqual({ id: 1, result: true })
  expect(world.sockets.count().open).toEqual({ '/ws/1': 1 })
  world.sockets.cut('/ws/1')
  await closed
  expect(events).toEqual(['open', 'close'])
  expect(world.sockets.count().open).toEqual({})
  world.end()
})

test('does not open if the node refuses', async () => {
  const world = new World('test')
  world.disturbances.add({ path: '/ws/2', do: 'refuse' })
  const { socket, events, closed } = open(world, 'ws://node.example/ws/2')
  await closed
  expect(events).toEqual(['error', 'close'])
  expect(socket.readyState).toBe(LocalSocket.CLOSED)
  world.end()
})
