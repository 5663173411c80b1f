import { type Command, type CommandRow, type CommandTable, transaction } from '../commands/command.ts'
import { each } from '../commands/writeKeys.ts'
import type { BoardGroup } from '../kinds/diagram.ts'
import { type Diagram, SHEET_COLUMN_BOX } from '../kinds/workingBoard.ts'
import { unindex } from '../lists/indexed.ts'
import { isRowsWithId, isTextList } from '../lists/plainData.ts'
import { changeBoard, layInverse, layRows, type Stood, takeRows } from './boardRows.ts'
import { withGroups } from './changedBoard.ts'
import { placedRows } from './placedRows.ts'

const rowsOf = (board: Diagram) => ({ by: board.groups, order: board.order.groups })
const saySet = (diagramId: string, { rows, at }: Stood<BoardGroup>): Command => ({
  type: 'group.set',
  diagramId,
  groups: rows,
  at,
})

const set: CommandRow<{ type: string; diagramId: string; groups: readonly BoardGroup[]; at?: unknown }> = {
  carries: { diagramId: true, groups: isRowsWithId },
  writes: ({ diagramId, groups }) =>
    each(
      `diagram/${diagramId}/group`,
      groups.map(({ id }) => id),
    ),
  apply: (model, { diagramId, groups, at }, context) =>
    changeBoard(model, diagramId, context, (board) => {
      const laid = layRows(rowsOf(board), groups, { idOf: ({ id }) => id, applies: () => true, at })
      return (
        laid && {
          board: withGroups(board, laid),
          inverse: layInverse(laid, {
            remove: (groupIds) => ({ type: 'group.remove', diagramId, groupIds }),
            set: (stood) => saySet(diagramId, stood),
          }),
        }
      )
    }),
}

/** A group goes with its box. */
const remove: CommandRow<{ type: string; diagramId: string; groupIds: readonly string[] }> = {
  carries: { diagramId: true, groupIds: isTextList },
  writes: ({ diagramId, groupIds }) => [
    ...each(`diagram/${diagramId}/group`, groupIds),
    ...each(`diagram/${diagramId}/box`, groupIds),
  ],
  apply: (model, { diagramId, groupIds }, context) =>
    changeBoard(model, diagramId, context, (board) => {
      const left = takeRows(rowsOf(board), groupIds)
      if (!left) return undefined

      const ids = left.taken.rows.map(({ id }) => id)
      const boxes = unindex(board.boxes, ids)
      return {
        board: {
          ...withGroups(board, left),
          boxes: takeRows({ by: board.boxes, order: ids }, ids)?.by ?? board.boxes,
        },
        inverse: transaction([
          saySet(diagramId, left.taken),
          ...(boxes.length > 0 ? [{ type: 'box.set', diagramId, boxes }] : []),
        ]),
      }
    }),
}

export const GROUP_COMMANDS: CommandTable = {
  'group.remove': remove,
  'group.set': set,
  ...placedRows({
    kind: 'box',
    rows: 'boxes',
    ids: 'groupIds',
    rowsOf: (board) => board.boxes,
    withRows: (board, boxes) => ({ ...board, boxes }),
    applies: (_, board, id) => board.groups.has(id) || (board.kind === 'sheet' && id === SHEET_COLUMN_BOX),
  }),
}
