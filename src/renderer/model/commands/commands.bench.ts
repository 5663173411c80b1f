import { largeScope, many } from '#test/drivers/largeScope.ts'
import type { Measures } from '#test/drivers/measure.ts'

import { apply } from '../allCommands/applyCommand.ts'
import { turnedOver } from '../allCommands/besideTheirs.ts'
import { putRight } from '../allCommands/putRight.ts'
import { fromArrays, type Model, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { type Command, transaction } from './command.ts'

const ON_A_BOARD = 250
const EDITS = 1_000

const { idOf, element, relation, records } = largeScope({
  elements: 5_000,
  relations: 10_000,
  boards: 40,
  onABoard: ON_A_BOARD,
})
const stored: StoredModel = { name: 'Sales', ...records }
const model = fromArrays(stored)

const rename = (index: number): Command => ({
  type: 'element.update',
  id: idOf(index),
  patch: { name: 'New' },
})
const move = (index: number): Command => ({
  type: 'node.set',
  diagramId: 'board-1',
  nodes: [{ id: idOf(100 + (index % ON_A_BOARD)), x: index, y: -1 }],
})
const create = (index: number): Command => ({
  type: 'element.create',
  element: { ...element(0), id: `new-${index}` },
})
const draw = (index: number): Command => ({
  type: 'relation.create',
  relation: { ...relation(index), id: `new-${index}` },
})
const remove = (index: number): Command => ({ type: 'element.delete', id: idOf(index) })

function lands(command: Command, on: Model = model): Model {
  const answer = apply(on, command)
  if (!answer.ok) throw new Error(`A measured command must land: ${answer.reason}`)
  return answer.model
}

const copyElements = () => new Map(model.elements)
const copyRelations = () => new Map(model.relations)

const edits = [
  { what: 'rename an element', command: rename, plain: copyElements },
  { what: 'create an element', command: create, plain: copyElements },
  { what: 'draw a line', command: draw, plain: copyRelations },
  { what: 'move a card', command: move, plain: copyElements },
  { what: 'delete an element', command: remove, plain: copyRelations },
]

const arranged = transaction(many(ON_A_BOARD, move))
const drawn = transaction(many(EDITS, draw))
const takenBack = () => {
  const answer = apply(model, arranged)
  const others = { theirs: [move(1)], now: answer.ok ? answer.model : model }
  return answer.ok && turnedOver([answer.inverse], [arranged], others)
}

/** The plain code is one copy of the list that changes: what an edit of a large scope costs at the least. */
export default (): Measures => ({
  rows: [
    ...edits.map(({ what, command, plain }) => ({ what, plain, ours: () => lands(command(1)) })),
    ...edits.map(({ what, command, plain }) => ({
      what: `${what}, ${EDITS} times in one step`,
      plain,
      ours: () => lands(transaction(many(EDITS, command))),
    })),
    { what: 'take back the places of a board beside others', ours: takenBack, plain: () => lands(arranged) },
    {
      what: `put right ${EDITS} lines that met others`,
      ours: () => putRight(lands(drawn), [drawn]),
      plain: () => lands(drawn),
    },
    { what: 'read a stored scope', ours: () => fromArrays(stored), plain: () => structuredClone(stored) },
    {
      what: 'write a scope after one edit',
      ours: () => toArrays(lands(rename(1))),
      plain: () => structuredClone(stored),
    },
    {
      what: 'write a scope for the first time',
      ours: () => toArrays(fromArrays(stored)),
      plain: () => structuredClone(stored),
    },
  ],
})
