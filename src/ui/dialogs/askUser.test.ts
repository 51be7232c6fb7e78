import { beforeEach, expect, test, vi } from 'vitest'
import { answerQuestion, askUser, ConfirmActions, ConfirmStore } from './askUser'

beforeEach(() => ConfirmActions.reset())

test('a question brings its texts, buttons and height; closing forgets all of it', () => {
  const remove = vi.fn()
  const closed = ConfirmStore.getState()
  ConfirmActions.show('Notice', 'Delete it?', remove, undefined, 3, true)
  expect(ConfirmStore.getState()).toEqual({
    show: true,
    title: 'Notice',
    msg: 'Delete it?',
    losing: undefined,
    height: 3,
    showCancelButton: false,
    onOK: remove,
    onCancel: undefined,
  })
  ConfirmActions.show('Notice', 'Delete it?', undefined, undefined, 0)
  expect(ConfirmStore.getState()).toMatchObject({ height: 4, showCancelButton: true, onOK: undefined })
  ConfirmActions.reset()
  expect(ConfirmStore.getState()).toEqual(closed)
  expect(remove).not.toHaveBeenCalled()
})

test.each([
  ['onOK', true],
  ['onCancel', false],
] as const)('the user answers by %s: %s', async (button, expected) => {
  const asked = askUser('Notice', 'Go on?')
  answerQuestion(button)
  expect(await asked).toBe(expected)
})

test('a question that loses the dialog is declined', async () => {
  const first = askUser('Notice', 'First?')
  const second = askUser('Notice', 'Second?')
  expect(await first).toBe(false)
  expect(ConfirmStore.getState().msg).toBe('Second?')
  ConfirmActions.reset()
  expect(await second).toBe(false)
})

test('the next question may be asked by the answer to the last', async () => {
  ConfirmActions.show('Notice', 'First?', () => ConfirmActions.show('Notice', 'Second?'))
  answerQuestion('onOK')
  expect(ConfirmStore.getState()).toMatchObject({ show: true, msg: 'Second?' })
})
