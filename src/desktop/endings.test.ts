import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { readlinkSync } from 'node:fs'
import { join } from 'node:path'

import { rolldown } from 'rolldown'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'

import { type HeadlessRuntime, openHeadless } from '#test/drivers/headless.ts'

import { findChromium } from '../../tools/chromium.js'

const log = vi.fn<(line: string) => void>()
let app: HeadlessRuntime
beforeAll(async () => {
  app = await openHeadless({ program: findChromium(), log })
})
afterAll(() => app.close())

/** The engine's own mark of who uses its folder ends with its process id. */
const engineOf = (userData: string) =>
  Number(/\d+$/.exec(readlinkSync(join(userData, 'engine/SingletonLock')))?.[0])

const isRunning = (id: number) => {
  try {
    return process.kill(id, 0)
  } catch {
    return false
  }
}

test('the engine ends with its last window, and the next one starts another: a box can be it', async () => {
  const emptied = vi.fn<() => void>()
  app.runtime.on('emptied', emptied)
  const [one, other] = [await app.open(''), await app.open('')]
  const engine = engineOf(app.userData)
  one.window.destroy()
  await vi.waitFor(() => expect(app.runtime.windows.size).toBe(1))
  expect(emptied).not.toHaveBeenCalled()
  other.window.destroy()
  await vi.waitFor(() => expect(isRunning(engine)).toBe(false))
  expect(log).not.toHaveBeenCalled()
  expect(emptied).toHaveBeenCalledExactlyOnceWith({ isEngineGone: false })

  const ask = ({ signal }: AbortController) =>
    app.runtime.message({ type: 'error', message: 'Gone', buttons: ['OK'] }, signal)
  const [first, second] = [new AbortController(), new AbortController()]
  const answer = ask(first)
  await vi.waitFor(() => expect(app.runtime.windows.size).toBe(1))
  const later = ask(second)
  first.abort()
  expect(await answer).toBe(0)
  expect(app.runtime.windows.size).toBe(1)
  expect(await Promise.race([later, Promise.resolve('still open')])).toBe('still open')
  second.abort()
  expect(await later).toBe(0)

  const third = new AbortController()
  const answered = vi.fn<() => void>()
  const afterwards = ask(third).then(answered)
  // The window of those before is still on its way out.
  const leaving = new Set(app.runtime.windows)
  expect(leaving.size).toBe(1)
  await vi.waitFor(() => expect([...app.runtime.windows].filter((each) => !leaving.has(each)).length).toBe(1))
  expect(answered).not.toHaveBeenCalled()
  third.abort()
  await afterwards
  await vi.waitFor(() => expect(emptied).toHaveBeenCalledTimes(3))
})

test('windows close when the engine is killed, which is logged, and their questions go unanswered', async () => {
  const emptied = vi.fn<() => void>()
  app.runtime.on('emptied', emptied)
  const { window } = await app.open('')
  const answer = window.message({ type: 'info', message: 'Still there?', buttons: ['Yes', 'No'] })
  process.kill(engineOf(app.userData), 'SIGKILL')
  expect(await answer).toBe(1)
  await vi.waitFor(() => expect(app.runtime.windows.size).toBe(0))
  expect(emptied).toHaveBeenCalledExactlyOnceWith({ isEngineGone: true })
  await expect(window.load('app://local/')).rejects.toThrow('gone')
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith(expect.stringContaining('reason=SIGKILL')))
})

test('nothing is left running when the host is killed', async () => {
  const host = join(app.userData, 'host.mjs')
  const built = await rolldown({ input: join(import.meta.dirname, 'startRuntime.ts'), platform: 'node' })
  await built.write({ file: host, codeSplitting: false })
  await built.close()
  const userData = join(app.userData, 'other')
  const options = {
    userData,
    id: 'test',
    name: 'Test',
    scripts: app.userData,
    program: findChromium(),
    headless: true,
  }
  const script = `
    const { startRuntime } = await import(${JSON.stringify(host)})
    const runtime = await startRuntime({ ...${JSON.stringify(options)}, words: () => ({}) })
    await runtime.open({ width: 500, height: 400, ground: '#ffffff' })
    console.log('open')`
  const child = spawn(process.execPath, ['--input-type=module', '--eval', script])
  await once(child.stdout, 'data')
  const engine = engineOf(userData)
  expect(isRunning(engine)).toBe(true)
  child.kill('SIGKILL')
  await vi.waitFor(() => expect(isRunning(engine)).toBe(false))
})
