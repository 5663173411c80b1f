/*
 * Lays wrappers around the rows of a command table, one sort for comments and one for citations,
 * which differ in their list, their match and the command that undoes them. A wrapper lets the row
 * inside it apply first, works on the model that comes out, and adds its own commands to the
 * inverse. The table handed in stays as it is, since the wrapped rows go into a copy.
 */
import { COMMENTABLE, COMMENTABLE_KINDS, isAbout } from '../comments/commentable.ts'
import type { RecordReference } from '../lists/recordReference.ts'
import { recordsIn } from '../lists/workingModel.ts'
import { CITABLE, CITING_KINDS, isAboutRecord } from '../principles/citable.ts'
import { type Command, type CommandRow, type CommandTable, ok, transaction } from './command.ts'
import { dropAll, withRows } from './recordChanges.ts'

/** The same tables, in which a removed record takes along the comments and the citations about it. */
export function takingAlong(rows: CommandTable): CommandTable {
  const wrapped: Record<string, CommandRow> = { ...rows }
  for (const kind of COMMENTABLE_KINDS) {
    const row = wrapped[COMMENTABLE[kind]]
    if (row) wrapped[COMMENTABLE[kind]] = takingThread(kind, row)
  }
  // Reads from the copy, not from the rows handed in: a command that already takes its thread
  // along is wrapped once more and then takes both.
  for (const kind of CITING_KINDS) {
    const row = wrapped[CITABLE[kind].removedBy]
    if (row) wrapped[CITABLE[kind].removedBy] = takingCitations(kind, row)
  }
  return wrapped
}

function takingThread(kind: string, row: CommandRow): CommandRow {
  return taking(kind, row, 'comments', isAbout, (comment, at) => ({ type: 'comment.put', comment, at }))
}

function takingCitations(kind: string, row: CommandRow): CommandRow {
  return taking(kind, row, 'citations', isAboutRecord, (citation, at) => ({
    type: 'citation.add',
    citation,
    at,
  }))
}

function taking(
  kind: string,
  row: CommandRow,
  list: 'comments' | 'citations',
  isAboutIt: (row: { readonly about: RecordReference }, about: RecordReference) => boolean,
  putBack: (row: object, at: number) => Command,
): CommandRow {
  return {
    ...row,
    apply(model, command, context) {
      const removal = row.apply(model, command, context)
      if (!removal.ok) return removal

      const about = { kind, id: command.id as string }
      const { by, order } = recordsIn(removal.model, list)
      const left = order.flatMap((id, at) => {
        const held = by.get(id)
        return held && isAboutIt(held, about) ? [{ id, held, at }] : []
      })
      if (left.length === 0) return removal

      const rows = dropAll(
        { by, order },
        left.map(({ id }) => id),
      )
      // Undo brings the record back first, then the rows by rising old place. With a and c dropped
      // from a, b, c, first a returns to 0, which moves b to 1, and then c fits at 2.
      return ok(
        withRows(removal.model, list, rows),
        transaction([removal.inverse, ...left.map(({ held, at }) => putBack(held, at))]),
        context.meta,
      )
    },
  }
}
