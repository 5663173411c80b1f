import { expect, test, vi } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import type { SessionChange } from '#renderer/shell/sources/scopeSession.ts'

import { watchTreeShape } from './treeShape.ts'

const renamed = { type: 'element.update', id: 'a', patch: { name: 'A' } }
const moved = { type: 'node.set', diagramId: 'b', nodes: [] }

test.each([
  { what: 'three changes of shape at once', changes: [renamed, renamed, renamed], reads: 1 },
  {
    what: 'a card pasted in one step',
    changes: [{ type: 'transaction', commands: [moved, renamed] }],
    reads: 1,
  },
  {
    what: 'moves, and fields that only the scope itself reads',
    changes: [moved, { ...renamed, patch: { vendor: 'V' } }],
    reads: 0,
  },
  { what: 'a change while the source is out of reach', changes: [renamed], connected: false, reads: 0 },
  { what: 'a change of a scope that was left since', changes: [renamed], leaves: true, reads: 0 },
])('$what: the tree is read $reads times', ({ changes, connected = true, leaves = false, reads }) => {
  vi.useFakeTimers()
  let tell: (commands: readonly Command[]) => void = () => {}
  const readAgain = vi.fn<() => void>()
  const stop = watchTreeShape(
    (listener) => {
      tell = (commands) => listener({ commands } as SessionChange)
      return () => {}
    },
    readAgain,
    { settleMs: 10, connected: () => connected },
  )
  for (const change of changes) tell([change])
  if (leaves) stop()
  vi.advanceTimersByTime(20)
  expect(readAgain).toHaveBeenCalledTimes(reads)
})
