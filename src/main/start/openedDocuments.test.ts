import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import { documentIn, openedDocuments } from './openedDocuments.ts'

test.each([
  { args: ['--quiet', 'Plan.TOLMAR', 'second.tolmar'], found: '/home/a/Plan.TOLMAR' },
  { args: ['/tmp/a.tolmar'], found: '/tmp/a.tolmar' },
  { args: ['notes.txt'], found: undefined },
])('of $args it opens $found', ({ args, found }) => {
  expect(documentIn(args, '/home/a')).toBe(found)
})

test('documents wait for a page, in their order, and an unreadable one stops no other', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'documents-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  for (const name of ['a.tolmar', 'b.tolmar']) writeFileSync(join(folder, name), name)
  const sent: string[] = []
  const lines: string[] = []
  const windowAgain = vi.fn<() => void>()
  const documents = openedDocuments({
    commands: {
      isHeard: () => false,
      send: (command: AppCommand) => sent.push(Reflect.get(command, 'name')),
    },
    windowAgain,
    remember: async () => {},
    log: (_, line) => lines.push(line),
  })

  documents.hold(join(folder, 'a.tolmar'))
  expect(windowAgain).not.toHaveBeenCalled()
  documents.open(join(folder, 'gone.tolmar'))
  documents.open(join(folder, 'b.tolmar'))
  expect([sent, windowAgain.mock.calls.length]).toEqual([[], 2])

  await documents.heard()
  await documents.heard()
  expect(sent).toEqual(['a.tolmar', 'b.tolmar'])
  expect(lines).toEqual([expect.stringContaining('could not be read')])
})
