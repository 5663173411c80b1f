import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import { keepLogIn, logFilePath } from '#main/log/hostLog.ts'
import { HostWords } from '#main/start/hostWords.ts'
import { readyHost } from '#main/start/runHost.ts'
import { KeptTheme } from '#main/start/themeFile.ts'
import { openHeadless } from '#test/drivers/headless.ts'

import { findChromium } from '../../tools/chromium.js'

/** Holds unsaved work until it is asked to save, and asks for a folder that nobody granted. */
const PAGE = `
  const { commands, files } = desktop
  commands.on(({ type }) => {
    console.info('[tolmar] heard ' + type)
    if (type === 'save') setTimeout(() => commands.reportUnsaved('clean', 0), 300)
  })
  commands.reportUnsaved('write', 0)
  files.write('/etc', 'x', new Uint8Array(1)).catch(({ message }) => console.info('[tolmar] refused ' + message))
`

test('a window with unsaved work writes first, then closes and the application ends', async () => {
  vi.spyOn(process.stderr, 'write').mockReturnValue(true)
  const exit = vi.spyOn(process, 'exit').mockImplementation((() => {}) as never)
  const { runtime, userData, close } = await openHeadless({ program: findChromium() })
  onTestFinished(async () => {
    keepLogIn(undefined)
    await close()
  })
  keepLogIn(join(userData, 'logs'))
  const pages = join(userData, 'pages')
  mkdirSync(pages)
  writeFileSync(join(pages, 'index.html'), '<!doctype html><script src="page.js"></script>')
  writeFileSync(join(pages, 'page.js'), PAGE)

  await readyHost({
    application: { version: '1.0.0', development: true, scripts: 'dist', pages, drawingEditor: '' },
    userData,
    runtime,
    words: new HostWords(),
    theme: new KeptTheme(userData, async () => false),
  })
  const lines = () => readFileSync(logFilePath(), 'utf8')
  await vi.waitFor(() => expect(lines()).toContain('refused shell.pathRefused'))
  const [window] = runtime.windows
  window?.close()
  await vi.waitFor(() => expect(exit).toHaveBeenCalled())

  expect(lines()).toMatch(
    /waiting for the page to write[^]*heard save[^]*written in \d+ ms[^]*every window closed/,
  )
})
