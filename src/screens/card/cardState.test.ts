import { answeredData, type ServiceOutcome } from '@domain/services/requests/judgeReply'
import * as v from 'valibot'
import { expect, test } from 'vitest'
import { type CardInfo, type CardState, cardInfo, cardState } from './cardState'

const answered = { msg: '', reply: {} } as const
const card = (cardHolderStatus: string, status?: string | null): ServiceOutcome<CardInfo> => ({
  ...answered,
  kind: 'done',
  data: v.parse(cardInfo, { cardHolderStatus, status }),
})
const active = card('03', '04')

test.each<[application: string, card: ServiceOutcome<CardInfo> | undefined, state: CardState]>([
  ['', active, 'apply'],
  ['', undefined, 'apply'],
  ['01', active, 'applying'],
  ['06', undefined, 'applying'],
  ['03', active, 'unknown'],
  ['02', undefined, 'loading'],
  ['02', { ...answered, kind: 'declined', data: undefined }, 'failed'],
  ['02', { ...answered, kind: 'declined', data: answeredData(active) }, 'failed'],
  ['02', { kind: 'refused', code: '0', msg: '', reply: {} }, 'failed'],
  ['02', { kind: 'session', isOver: true }, 'failed'],
  ['02', { kind: 'failed', error: new Error(), wasSent: false }, 'failed'],
  ['02', card('01', '04'), 'checking'],
  ['02', card('04'), 'refused'],
  ['02', card('02', '04'), 'unknown'],
  ['02', card('03', null), 'making'],
  ['02', card('03', ''), 'making'],
  ['02', card('03', '02'), 'activate'],
  ['02', card('03', '03'), 'activating'],
  ['02', active, 'active'],
  ['02', card('03', '05'), 'unknown'],
])('application "%s", card %j: %s', (application, outcome, state) => {
  expect(cardState(application, { data: outcome?.kind === 'done' ? outcome.data : undefined, outcome })).toBe(state)
})

test('a card stays as it was last known if it cannot be read again', () => {
  const data = v.parse(cardInfo, { cardHolderStatus: '03', status: '04' })
  expect(cardState('02', { data, outcome: { kind: 'refused', code: '0', msg: '', reply: {} } })).toBe('active')
})
