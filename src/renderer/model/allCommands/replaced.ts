import { type Command, partsOf } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord, isRowWithId, isText } from '../lists/plainData.ts'
import { apply } from './applyCommand.ts'

/**
 * What stood in the fields that a change wrote, by `placeOf`. A patch states a field that holds several things as a
 * whole: only by this can be told what of it was changed.
 */
export interface Replaced {
  readonly [place: string]: unknown
}

export const placeOf = ({ type, id }: Command, field: string) => `${type}/${isText(id) ? id : ''}/${field}`

/** The fields that a command states. A new name is one of the settings of a view, which are stated with it. */
export function fieldsSaid({ type, name, patch, settings }: Command): { readonly [field: string]: unknown } {
  if (isPlainRecord(patch)) return patch
  if (type === 'diagram.rename') return { settings: { name } }
  return settings === undefined ? {} : { settings }
}

const PLACED_IN: ReadonlyMap<string, string> = new Map([
  ['box.set', 'boxes'],
  ['node.set', 'nodes'],
])

/** Where a command puts what stands on a board, each thing by itself. */
function placesSaid(command: Command): readonly (readonly [place: string, row: { readonly id: string }])[] {
  const rows = command[PLACED_IN.get(command.type) ?? '']
  if (!Array.isArray(rows)) return []
  return rows
    .filter(isRowWithId)
    .map((row) => [`${command.type}/${String(command['diagramId'])}/${row.id}`, row])
}

/** What puts all that a command places back to where it stood. */
export const placesFound = (command: Command, replaced: Replaced): readonly Command[] =>
  partsOf(command).flatMap((part) => {
    const found = placesSaid(part).flatMap(([place]) => replaced[place] ?? [])
    return found.length > 0 ? [{ ...part, [PLACED_IN.get(part.type)!]: found }] : []
  })

/** Given a change with the commands that undo it. */
export function replacedBy(commands: readonly Command[], undoing: readonly Command[]): Replaced {
  // What a patch only repeats is not undone, and stood there as it says.
  return saidBy([...commands, ...undoing])
}

/** The fields that the commands state, as the last one leaves them. A text of one line has no parts to merge. */
export function saidBy(commands: readonly Command[]): Replaced {
  const said = commands
    .flatMap(partsOf)
    .flatMap((command) => [
      ...Object.entries(fieldsSaid(command)).map(
        ([field, value]) => [placeOf(command, field), value ?? null] as const,
      ),
      ...placesSaid(command),
    ])
  return Object.fromEntries([...new Map(said)].filter(([, value]) => !isText(value) || value.includes('\n')))
}

/** The same for commands that were made one after another, the first of them on this model. */
export function replacedIn(model: Model, commands: readonly Command[]): Replaced {
  const undoing: Command[] = []
  let next = model
  for (const command of commands) {
    const answer = apply(next, command)
    if (!answer.ok) continue
    next = answer.model
    undoing.unshift(answer.inverse)
  }
  return replacedBy(commands, undoing)
}
