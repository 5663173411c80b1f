import type { Command } from '../commands/command.ts'
import { KINDS, type RecordListName } from '../kinds/recordLists.ts'
import { isPlainRecord, isRowWithId } from '../lists/plainData.ts'

/** The lists whose records get an id of their own. That of any other record follows from what it says. */
const MINTED = [
  'elements',
  'relations',
  'diagrams',
  'decisions',
  'transitions',
  'observations',
  'causes',
  'solutions',
  'experiments',
  'unitTypes',
  'roles',
  'responsibilities',
  'comments',
  'principles',
] as const satisfies readonly RecordListName[]

export interface Created {
  readonly list: RecordListName
  readonly record: { readonly id: string }
}

/** The records that a command brings under ids of their own. */
export function createdBy(command: Command): readonly Created[] {
  const { type, commands } = command
  if ((type === 'transaction' || type === 'restore') && Array.isArray(commands)) {
    return commands.filter(isPlainRecord).flatMap((inner) => createdBy(inner as Command))
  }
  const list = MINTED.find(
    (each) => type === `${KINDS[each].kind}.add` || type === `${KINDS[each].kind}.create`,
  )
  const record = list && command[KINDS[list].kind]
  // A copy of another scope's element keeps the id of the original.
  return isRowWithId(record) && !('ref' in record) ? [{ list: list!, record }] : []
}

export function idsCreatedBy(command: Command): readonly string[] {
  return createdBy(command).map(({ record }) => record.id)
}
