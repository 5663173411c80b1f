import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { live, zoomKeysAreHosts } from '#renderer/kit/zoom/canvasInUse.ts'
import type { ZoomTarget } from '#renderer/kit/zoom/zoomTarget.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import { useShellCommands } from './useShellCommands.ts'

const nobody = () => ({
  prefs: {
    language: 'en' as const,
    themeMode: 'system' as const,
    chooseTheme: vi.fn(),
    moveTextSize: vi.fn(),
  },
  openHistory: vi.fn(),
  openPreferences: vi.fn(),
  openAgent: vi.fn(),
  share: vi.fn(),
  visitExample: vi.fn(),
  hostControls: { openHelp: vi.fn() },
})

test('commands of the host and of the page reach the shell, the doors of a home, and every listener', () => {
  const log: string[] = []
  const note =
    (name: string) =>
    (...given: unknown[]) =>
      void log.push([name, ...given].join(' '))
  let host: ((command: AppCommand) => void) | undefined
  const { result, unmount } = renderHook(() =>
    useShellCommands({
      host: {
        on(listener) {
          host = listener
          return note('unsubscribed')
        },
        zoomWindow: note('zoom'),
      },
      hostWay: { onConnect: note('connect'), onReopen: note('reopen') },
      prefs: {
        language: 'nl',
        themeMode: 'dark',
        chooseTheme: note('theme'),
        moveTextSize: note('textSize'),
      },
      openHistory: note('history'),
      openPreferences: note('preferences'),
      openAgent: note('agent'),
      share: note('share'),
      visitExample: note('example'),
      hostControls: { openHelp: note('help') },
    }),
  )
  const { bus, homeFiles } = result.current

  host?.({ type: 'theme', mode: 'dark' })
  host?.({ type: 'reopen', key: '/work' })
  host?.({ type: 'example' })
  bus.send({ type: 'zoom', how: 'in' })
  bus.send({ type: 'manual', section: 'boards' })
  bus.send({ type: 'export' })
  homeFiles.current = { exportWorkingFile: note('export'), open: vi.fn(), openDocument: vi.fn() }
  bus.send({ type: 'export' })
  expect(log).toEqual([
    'theme dark',
    'reopen /work',
    'example',
    'zoom in',
    'help help/?lang=nl&theme=dark#boards',
    'export',
  ])

  const stop = bus.on(() => stop())
  bus.on(note('heard'))
  bus.send({ type: 'save' })
  expect(log.at(-1)).toMatch(/^heard/)
  unmount()
  expect(log.at(-1)).toBe('unsubscribed')
})

test('a zoom of the menu goes to the canvas in use, and only without one to the window', () => {
  const [zoomCanvas, zoomWindow] = [vi.fn(), vi.fn()]
  const { result } = renderHook(() =>
    useShellCommands({
      host: { on: () => () => {}, zoomWindow },
      hostWay: undefined,
      ...nobody(),
    }),
  )
  expect(zoomKeysAreHosts()).toBe(true)

  const target = { go: zoomCanvas } as unknown as ZoomTarget
  const canvas = { element: document.body, target: () => target, pointer: { x: 1, y: 1 } }
  live.add(canvas)
  result.current.bus.send({ type: 'zoom', how: 'in' })
  live.delete(canvas)
  result.current.bus.send({ type: 'zoom', how: 'out' })
  expect([zoomCanvas.mock.lastCall?.[0], zoomWindow.mock.calls]).toEqual(['in', [['out']]])
})

test('going back waits for an open dialog', () => {
  const go = vi.spyOn(history, 'go').mockReturnValue()
  const { result } = renderHook(() => useShellCommands({ host: undefined, hostWay: undefined, ...nobody() }))
  document.body.innerHTML = '<div role="dialog"></div>'
  result.current.bus.send({ type: 'back' })
  document.body.innerHTML = ''
  expect(go).not.toHaveBeenCalled()
  result.current.bus.send({ type: 'back' })
  expect(go).toHaveBeenCalledWith(-1)
})

test('a file lands nowhere before somebody has said where work is kept', () => {
  const [placeFirst, openDocument] = [vi.fn(), vi.fn()]
  const { result } = renderHook(() =>
    useShellCommands({ host: undefined, hostWay: undefined, ...nobody(), placeFirst }),
  )
  result.current.homeFiles.current = { exportWorkingFile: vi.fn(), open: vi.fn(), openDocument }
  result.current.bus.send({ type: 'openDocument', name: 'acme.tolmar', bytes: new Uint8Array() })
  expect(openDocument).not.toHaveBeenCalled()
  expect(placeFirst).toHaveBeenCalledOnce()
})
