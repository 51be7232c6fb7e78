import { ConnectionError } from '@chainlib/chain/ChainNode'
import { expect, test, vi } from 'vitest'
import { messageOf, UserError } from './UserError'

test.each([
  [new UserError('Add a memo.'), 'Add a memo.', false],
  [new ConnectionError('connection closed'), '无法连接到区块链节点', false],
  [new TypeError('x is undefined'), '出错了', true],
  ['a text', '出错了', true],
])('%o reads "%s", and is logged: %s', (thrown, message, isLogged) => {
  const log = vi.spyOn(console, 'error').mockReset().mockReturnValue()
  expect(messageOf(thrown)).toContain(message)
  expect(log).toHaveBeenCalledTimes(isLogged ? 1 : 0)
})
