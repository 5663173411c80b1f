import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import type { Command, CommandRow, RefusalKey } from './command.ts'

/** A patch may also repeat what a record holds, and clear what it does not hold. */
export function patchRefusal(row: CommandRow, model: Model, command: Command): RefusalKey | undefined {
  if (!row.patch) return undefined
  if (!isPlainRecord(command.patch)) return 'command.notAField'

  const { keys } = row.patch
  const held = new Map(Object.entries(row.patch.row(model, command) ?? {}))
  const passes = ([field, value]: [string, unknown]) =>
    Object.hasOwn(keys, field) ||
    (field === 'id' && value !== undefined && value === command.id) ||
    same(value, held.get(field))
  return Object.entries(command.patch).every(passes) ? undefined : 'command.notAField'
}
