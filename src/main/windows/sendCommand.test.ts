import { expect, test } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'

import { commandStream } from './sendCommand.ts'

test('commands wait for a page that listens, and those that make no sense later are dropped', () => {
  const { send, heardBy, holdUntilHeard } = commandStream()
  const window = hostWindow()
  const commands = () => window.told.map(([, command]) => (command as { type: string }).type)

  holdUntilHeard(window)
  send({ type: 'undo' })
  send({ type: 'reopen', key: '/work' })
  expect(commands()).toEqual([])
  heardBy(window)
  send({ type: 'undo' })
  expect(commands()).toEqual(['reopen', 'undo'])

  window.emit('page', 'app://local/')
  send({ type: 'undo' })
  expect(commands()).toHaveLength(2)
})

test('a new window takes the commands over before its page listens', () => {
  const { send, heardBy, holdUntilHeard } = commandStream()
  const [first, second] = [hostWindow(), hostWindow()]
  holdUntilHeard(first)
  heardBy(first)
  holdUntilHeard(second)
  send({ type: 'preferences' })
  heardBy(second)
  expect([first.told.length, second.told.length]).toEqual([0, 1])
})
