import { type Command, type CommandRow, type CommandTable, ok, transaction } from '../commands/command.ts'
import { inOrder } from '../commands/stepOrders.ts'
import { COMMENTABLE, COMMENTABLE_KINDS } from '../comments/commentable.ts'
import { withoutRecords } from '../elements/removal.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { recordMap, type WorkingRecords } from '../kinds/workingModel.ts'
import { recordsNaming } from '../lists/changedMap.ts'
import { CITABLE, CITING_KINDS } from '../principles/citable.ts'

/** The same tables, in which a removed record takes along the comments and the citations about it. */
export function takingAlong(rows: CommandTable): CommandTable {
  const wrapped: Record<string, CommandRow> = { ...rows }
  for (const kind of COMMENTABLE_KINDS) {
    const row = wrapped[COMMENTABLE[kind]]
    if (row) wrapped[COMMENTABLE[kind]] = takingThread(kind, row)
  }
  for (const kind of CITING_KINDS) {
    const row = wrapped[CITABLE[kind].removedBy]
    if (row) wrapped[CITABLE[kind].removedBy] = takingCitations(kind, row)
  }
  return wrapped
}

function takingThread(kind: string, row: CommandRow): CommandRow {
  return taking(kind, row, 'comments', (comment, at) => ({ type: 'comment.put', comment, at }))
}

function takingCitations(kind: string, row: CommandRow): CommandRow {
  return taking(kind, row, 'citations', (citation, at) => ({ type: 'citation.add', citation, at }))
}

const keyOf = ({ kind, id }: RecordReference) => `${kind} ${id}`
// What is put back lands unchecked, so that a damaged citation may be about nothing.
const aboutOf = ({ about }: { readonly about?: RecordReference }) => (about ? [keyOf(about)] : [])

function taking<L extends 'comments' | 'citations'>(
  kind: string,
  row: CommandRow,
  list: L,
  putBack: (record: WorkingRecords[L], at: number) => Command,
): CommandRow {
  return {
    ...row,
    apply(model, command, context) {
      const removal = row.apply(model, command, context)
      if (!removal.ok) return removal

      const { model: without } = removal
      const about = keyOf({ kind, id: command.id as string })
      const ids = recordsNaming(recordMap(without, list), aboutOf, about).map(({ id }) => id)
      if (ids.length === 0) return removal
      const left = withoutRecords(without, list, inOrder(without.order, list, ids), putBack)
      return ok(left.model, transaction([removal.inverse, ...left.undo]), context.meta)
    },
  }
}
