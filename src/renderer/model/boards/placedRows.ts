import type { Command, CommandRow, CommandTable } from '../commands/command.ts'
import { each } from '../commands/writeKeys.ts'
import type { Diagram } from '../kinds/workingBoard.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isRowsWithId, isTextList } from '../lists/plainData.ts'
import { changeBoard, layInverse, layRows, takeRows } from './boardRows.ts'

/** A part of a board that says where things stand, in no order. */
interface PlacedPart<R> {
  /** The first word of its command types, and its word in write keys. */
  readonly kind: 'box' | 'cell' | 'node'
  /** The fields in which the commands carry rows and ids. */
  readonly rows: string
  readonly ids: string
  rowsOf(board: Diagram): ReadonlyMap<string, R>
  withRows(board: Diagram, rows: ReadonlyMap<string, R>): Diagram
  /** Whether a new place may be said for the id. */
  applies(model: Model, board: Diagram, id: string): boolean
}

export function placedRows<R extends { readonly id: string }>(part: PlacedPart<R>): CommandTable {
  const { kind, rows, ids } = part
  const saySet = (diagramId: unknown, placed: readonly R[]): Command => ({
    type: `${kind}.set`,
    diagramId,
    [rows]: placed,
  })
  const sayRemove = (diagramId: unknown, left: readonly string[]): Command => ({
    type: `${kind}.remove`,
    diagramId,
    [ids]: left,
  })
  const keyOf = (diagramId: unknown) => `diagram/${String(diagramId)}/${kind}`

  const set: CommandRow = {
    carries: { diagramId: true, [rows]: isRowsWithId },
    writes: (command) =>
      each(
        keyOf(command.diagramId),
        (command[rows] as readonly R[]).map(({ id }) => id),
      ),
    apply: (model, command, context) =>
      changeBoard(model, command.diagramId as string, context, (board) => {
        const laid = layRows({ by: part.rowsOf(board), order: [] }, command[rows] as readonly R[], {
          idOf: ({ id }) => id,
          applies: ({ id }) => context.put || part.applies(model, board, id),
        })
        return (
          laid && {
            board: part.withRows(board, laid.by),
            inverse: layInverse(laid, {
              remove: (fresh) => sayRemove(command.diagramId, fresh),
              set: (stood) => saySet(command.diagramId, stood.rows),
            }),
          }
        )
      }),
  }

  const remove: CommandRow = {
    carries: { diagramId: true, [ids]: isTextList },
    writes: (command) => each(keyOf(command.diagramId), command[ids] as readonly string[]),
    apply: (model, command, context) =>
      changeBoard(model, command.diagramId as string, context, (board) => {
        const said = [...new Set(command[ids] as readonly string[])]
        const left = takeRows({ by: part.rowsOf(board), order: said }, said)
        return (
          left && {
            board: part.withRows(board, left.by),
            inverse: saySet(command.diagramId, left.taken.rows),
          }
        )
      }),
  }

  return { [`${kind}.remove`]: remove, [`${kind}.set`]: set }
}
