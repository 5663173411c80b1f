import type { Command } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { nextNumber } from '../kinds/recordLists.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'

/** The lists whose records people call by a number of their scope. */
const NUMBERED = [
  'decisions',
  'transitions',
  'observations',
  'causes',
  'solutions',
  'experiments',
  'principles',
] as const

interface Numbered {
  readonly id: string
  readonly number: number
}

/**
 * Gives new records the next free number where theirs is taken: two people who write one at the same time are both
 * offered the same. All others keep theirs, since people know them by it.
 */
export function numbersApart(model: Model, added: ReadonlySet<string>): readonly Command[] {
  return NUMBERED.flatMap((list) => {
    const records: readonly Numbered[] = [...recordsIn(model, list).by.values()]
    const taken = new Set(records.flatMap(({ id, number }) => (added.has(id) ? [] : [number])))
    const next = nextNumber(records)
    return (
      records
        .filter(({ id, number }) => added.has(id) && taken.has(number))
        // It may have been signed already.
        .map(({ id }, at) => ({ ...plainCommands(list).update(id, { number: next + at }), put: true }))
    )
  })
}
