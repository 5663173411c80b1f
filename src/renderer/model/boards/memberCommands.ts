import { type Command, type CommandRow, type CommandTable, transaction } from '../commands/command.ts'
import { each } from '../commands/writeKeys.ts'
import type { Member } from '../kinds/diagram.ts'
import type { Diagram } from '../kinds/workingBoard.ts'
import { unindex } from '../lists/indexed.ts'
import { isRowsWithId, isTextList } from '../lists/plainData.ts'
import { changeBoard, layInverse, layRows, type Stood, takeRows } from './boardRows.ts'
import { withMembers } from './changedBoard.ts'
import { placedRows } from './placedRows.ts'

const rowsOf = (board: Diagram) => ({ by: board.members, order: board.order.members })
const saySet = (diagramId: string, { rows, at }: Stood<Member>): Command => ({
  type: 'member.set',
  diagramId,
  members: rows,
  at,
})

/** A sheet has no members: its blocks are nodes, its tiles cells. */
const set: CommandRow<{ type: string; diagramId: string; members: readonly Member[]; at?: unknown }> = {
  carries: { diagramId: true, members: isRowsWithId },
  writes: ({ diagramId, members }) =>
    each(
      `diagram/${diagramId}/member`,
      members.map(({ id }) => id),
    ),
  apply: (model, { diagramId, members, at }, context) =>
    changeBoard(model, diagramId, context, (board) => {
      const applies = ({ id }: Member) => context.put || (board.kind !== 'sheet' && model.elements.has(id))
      const laid = layRows(rowsOf(board), members, { idOf: ({ id }) => id, applies, at })
      return (
        laid && {
          board: withMembers(board, laid),
          inverse: layInverse(laid, {
            remove: (elementIds) => ({ type: 'member.remove', diagramId, elementIds }),
            set: (stood) => saySet(diagramId, stood),
          }),
        }
      )
    }),
}

/** A member goes with its node. */
const remove: CommandRow<{ type: string; diagramId: string; elementIds: readonly string[] }> = {
  carries: { diagramId: true, elementIds: isTextList },
  writes: ({ diagramId, elementIds }) => [
    ...each(`diagram/${diagramId}/member`, elementIds),
    ...each(`diagram/${diagramId}/node`, elementIds),
  ],
  apply: (model, { diagramId, elementIds }, context) =>
    changeBoard(model, diagramId, context, (board) => {
      const left = takeRows(rowsOf(board), elementIds)
      if (!left) return undefined

      const ids = left.taken.rows.map(({ id }) => id)
      const nodes = unindex(board.nodes, ids)
      return {
        board: {
          ...withMembers(board, left),
          nodes: takeRows({ by: board.nodes, order: ids }, ids)?.by ?? board.nodes,
        },
        inverse: transaction([
          saySet(diagramId, left.taken),
          ...(nodes.length > 0 ? [{ type: 'node.set', diagramId, nodes }] : []),
        ]),
      }
    }),
}

export const MEMBER_COMMANDS: CommandTable = {
  'member.remove': remove,
  'member.set': set,
  ...placedRows({
    kind: 'node',
    rows: 'nodes',
    ids: 'elementIds',
    rowsOf: (board) => board.nodes,
    withRows: (board, nodes) => ({ ...board, nodes }),
    applies: (model, board, id) => (board.kind === 'sheet' ? model.elements : board.members).has(id),
  }),
}
