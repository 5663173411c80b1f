import { settingsOf } from '../boards/boardSettings.ts'
import type { Command } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { COMMANDS, rowOf } from './commandTables.ts'
import { fieldOver } from './fieldOver.ts'
import { fieldsSaid, placeOf, type Replaced } from './replaced.ts'

export interface CommandOver {
  readonly command: Command
  /** Whether both sides can have what is written under this key. */
  agrees(key: string): boolean
  /** The write keys of what has parts, where both have changed the same one. */
  readonly clashes: ReadonlySet<string>
}

/**
 * The command as it lands on work that others have changed since: of a field it changes the parts that it changed when
 * it was made, and leaves alone the others. Where both changed one part, it holds.
 */
export function commandOver(command: Command, replaced: Replaced, now: Model): CommandOver {
  const agreed = new Set<string>()
  const clashes = new Set<string>()

  function laid(each: Command): Command {
    if (Array.isArray(each.commands)) return { ...each, commands: (each.commands as Command[]).map(laid) }
    const held = fieldsUnder(each, now)
    if (!held) return each

    const over = Object.entries(fieldsSaid(each)).map(([field, mine]) => {
      const theirs = held.get(field)
      const place = placeOf(each, field)
      if (!Object.hasOwn(replaced, place) && !same(mine, theirs)) return [field, mine] as const
      const merged = fieldOver(field, { before: replaced[place] ?? undefined, mine, theirs })
      // Without a value it is the whole field, in which either side may have written other parts.
      const claimed = writesOf(each, { [field]: merged.agree ? undefined : mine })
      for (const key of claimed) (merged.agree ? agreed : clashes).add(key)
      return [field, merged.value] as const
    })
    return stating(each, Object.fromEntries(over))
  }

  return {
    command: laid(command),
    agrees: (key) => key.split('/').some((_, at, words) => agreed.has(words.slice(0, at + 1).join('/'))),
    clashes,
  }
}

/** The command with these in place of the fields that it states. */
export function stating(command: Command, fields: object): Command {
  if (isPlainRecord(command.patch)) return { ...command, patch: fields }
  return command.settings === undefined ? command : { ...command, ...fields }
}

const writesOf = (command: Command, patch: object) =>
  rowOf(COMMANDS, command.type)?.writes({ ...command, patch }) ?? []

/** The fields of the record that a command changes, as they stand now. */
export function fieldsUnder(command: Command, now: Model): ReadonlyMap<string, unknown> | undefined {
  if (isPlainRecord(command.patch)) {
    const record = rowOf(COMMANDS, command.type)?.patch?.row(now, command)
    return record && new Map(Object.entries(record))
  }
  const isOfBoard = Object.hasOwn(fieldsSaid(command), 'settings')
  const board = isOfBoard ? now.diagrams.get(String(command.id)) : undefined
  return board && new Map([['settings', settingsOf(board)]])
}
