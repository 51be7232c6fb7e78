import { NodeError } from '@chainlib/chain/ChainNode'
import { expect, test } from 'vitest'
import { isFinal, reasonOf } from './reasonOf'

test.each([
  ['insufficient balance: marble-21 has 500 of BTS, needs 900000', '账户余额不足。'],
  ['10 assert_exception: Assert Exception\nInsufficient Balance', '账户余额不足。'],
  [
    'insufficient fee: transfer costs 20 in the core asset, offered 2',
    '手续费不足。请等待两分钟，确认余额没有变化后再重新发送。',
  ],
  ['the transaction has expired', '交易已过期。请等待两分钟，确认余额没有变化后再重新发送。'],
  ['missing active authority of 1.2.17 for transfer', '这部手机上没有可用的私钥。请登录该账户，或导入它的私钥。'],
  ['10 assert_exception: Assert Exception\nthe proposal has already expired', 'the proposal has already expired'],
  ['object 1.7.748 does not exist', '该订单已结束'],
  ['Closed', 'Closed'],
])('%j of the node reads %s', (message, reason) => expect(reasonOf(new NodeError(message))).toBe(reason))

test.each([
  ['the transaction has expired', true],
  ['object 1.7.748 does not exist', true],
  ['missing active authority of 1.2.17 for transfer', true],
  ['insufficient fee: transfer costs 20 in the core asset, offered 2', true],
  ['Closed', false],
])('another try after %j cannot succeed: %s', (message, final) => expect(isFinal(new NodeError(message))).toBe(final))
