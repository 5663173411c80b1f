import { expect, onTestFinished, test, vi } from 'vitest'

import { quitWith } from './quitHost.ts'

function quitting({ staysWithoutWindows = false } = {}) {
  const lines: string[] = []
  const exit = vi.spyOn(process, 'exit').mockImplementation((() => {}) as never)
  const closeWindows = vi.fn<() => void>()
  const end = vi.fn<() => Promise<void>>().mockResolvedValue()
  const quit = quitWith({ closeWindows, end, staysWithoutWindows, log: (_, line) => lines.push(line) })
  return { quit, lines, exit, closeWindows, end }
}

test('the process ends only when everything it still did has ended', async () => {
  const { quit, lines, exit, end } = quitting()
  let ended = () => {}
  end.mockReturnValue(new Promise((settle) => (ended = settle)))
  quit.emptied()
  await Promise.resolve()
  expect(exit).not.toHaveBeenCalled()
  ended()
  await vi.waitFor(() => expect(exit).toHaveBeenCalledOnce())
  expect(lines).toEqual([
    'every window closed, so the app quits',
    'quitting: every window has closed',
    'quit with exit code 0',
  ])
})

test('an engine that failed makes no ordinary quit', async () => {
  const { quit, lines, exit } = quitting()
  onTestFinished(() => void (process.exitCode = undefined))
  quit.emptied({ isEngineGone: true })
  await vi.waitFor(() => expect(exit).toHaveBeenCalledOnce())
  expect([lines[0], lines.at(-1)]).toEqual([
    'the engine ended by itself, with every window, so the app quits',
    'quit with exit code 1',
  ])
})

test('the process ends also when something in it fails to end', async () => {
  const { quit, exit, end } = quitting()
  end.mockRejectedValue(new Error('no'))
  quit.emptied()
  await vi.waitFor(() => expect(exit).toHaveBeenCalledOnce())
})

test('a window that stays calls the quit off; one that goes lets it go on', () => {
  const { quit, lines, closeWindows } = quitting()
  quit.ask()
  quit.goOn()
  expect(closeWindows).toHaveBeenCalledTimes(2)
  quit.callOff()
  quit.goOn()
  expect([quit.isUnderWay(), closeWindows.mock.calls.length]).toEqual([false, 2])
  expect(lines.at(-1)).toMatch(/^quitting: called off after \d+ ms: a window stays open, or asks first$/)
})

test('where an application stays without windows, only a quit ends it', () => {
  const { quit, end } = quitting({ staysWithoutWindows: true })
  quit.emptied()
  expect(end).not.toHaveBeenCalled()
  quit.ask()
  quit.emptied()
  expect(end).toHaveBeenCalledOnce()
})
