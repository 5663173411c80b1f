import { expect, test } from 'vitest'

import type { Command } from '../commands/command.ts'
import { fromArrays, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { apply } from './applyCommand.ts'
import { COMMANDS } from './commandTables.ts'
import { commandFromWire } from './wireCommand.ts'
import { writeSet } from './writeSet.ts'

const stored: StoredModel = {
  name: 'Sales',
  elements: [{ id: 'x', kind: 'application', name: 'x', lifecycle: 'live' }],
  relations: [{ id: 'x', type: 'flow', sourceId: 'x', targetId: 'x' }],
  diagrams: [
    { id: 'x', kind: 'layer7', name: 'x', members: [{ id: 'x' }], geometry: { nodes: [] } },
    { id: 'sheet', kind: 'sheet', name: 'x', members: [], geometry: { nodes: [] } },
  ],
}
const damaged = [
  undefined,
  null,
  1,
  '__proto__',
  [],
  [null],
  {},
  { id: 1 },
  { id: 'x' },
  { id: 'new' },
  [{ id: 'x' }],
]

test.each(Object.keys(COMMANDS))('%s answers whatever it carries, and leaves the model as it was', (type) => {
  const model = fromArrays(stored)
  const fields = Object.keys(COMMANDS[type]?.carries ?? {})
  const commands = damaged.flatMap((value) =>
    ['x', 'sheet', 'constructor'].flatMap((id): Command[] => [
      { type, ...Object.fromEntries(fields.map((field) => [field, value])) },
      { type, ...Object.fromEntries(fields.map((field) => [field, value])), id, diagramId: id, at: value },
    ]),
  )
  for (const command of commands) {
    const answer = apply(model, commandFromWire(command))
    writeSet(command)
    toArrays(answer.ok ? answer.model : model)
  }
  expect(toArrays(model)).toStrictEqual(stored)
})
