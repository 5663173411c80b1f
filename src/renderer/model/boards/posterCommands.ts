import type { CommandTable } from '../commands/command.ts'
import type { SheetCell } from '../kinds/diagram.ts'
import { withBoardRows } from './changedBoard.ts'
import { ITEM_COMMANDS } from './itemCommands.ts'
import { placedRows } from './placedRows.ts'

const NONE: ReadonlyMap<string, SheetCell> = new Map()

/** What a sheet lays by hand: tiles in cells, and free items. */
export const POSTER_COMMANDS: CommandTable = {
  ...placedRows({
    kind: 'cell',
    rows: 'cells',
    ids: 'elementIds',
    rowsOf: (board) => board.cells ?? NONE,
    withRows: (board, cells) => withBoardRows(board, 'cells', cells),
    applies: (model, board, id) => board.kind === 'sheet' && model.elements.has(id),
  }),
  ...ITEM_COMMANDS,
}
