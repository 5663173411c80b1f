import { type Command, partsOf } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import { mergedText } from '../lists/mergedText.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { commandOver, fieldsUnder, stating } from './commandOver.ts'
import { allOf } from './fieldOver.ts'
import { fieldsSaid, type Replaced, replacedIn, saidBy } from './replaced.ts'

export interface LandedCommand {
  readonly command: Command
  readonly replaced?: Replaced
  readonly unattended?: boolean
}

/**
 * What a command took out of lists as it landed, because they had been written to after it was made: these changes
 * bring it back, and leave alone what was written since. They take nothing out: whoever wrote a list without an entry
 * may not have seen it. They are made unattended themselves, and such a one keeps to its own word where both sides
 * changed a part, or two places would correct each other without end.
 */
export function givenBack(
  { command, replaced = {}, unattended }: LandedCommand,
  before: Model,
  now: Model,
): readonly Command[] {
  const known = unattended ? inBoth(replaced, replacedIn(before, [command])) : replaced
  const landed = partsOf(command)
  return partsOf(commandOver(command, known, before).command).flatMap((each, at) => {
    const stated = fieldsOf(landed[at]!)
    const stands = fieldsUnder(each, now)
    if (!stands) return []
    // A text that was written on since, in the same lines, is the person's to settle.
    const fits = (field: string, value: unknown) =>
      !isText(value) ||
      mergedText({ before: stated.get(field), mine: value, theirs: stands.get(field) }) !== undefined
    const taken = [...fieldsOf(each)]
      .map(([field, value]) => [field, allOf(field, value, stated.get(field))] as const)
      .filter(([field, value]) => !same(value, stated.get(field)) && fits(field, value))
    if (taken.length === 0) return []
    return commandOver(stating(each, Object.fromEntries(taken)), saidBy([command]), now).command
  })
}

const fieldsOf = (command: Command): ReadonlyMap<string, unknown> =>
  new Map(Object.entries(fieldsSaid(command)))

/** The members and parts that are the same on both sides. */
function inBoth<Value>(one: Value, other: unknown): Value {
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.filter((member) => other.some((each) => same(member, each))) as Value
  }
  if (!isPlainRecord(one) || !isPlainRecord(other)) return one
  const others = new Map(Object.entries(other))
  const shared = Object.entries(one)
    .filter(([part, value]) => typeof value === 'object' || same(value, others.get(part)))
    .map(([part, value]) => [part, inBoth(value, others.get(part))])
  return Object.fromEntries(shared) as Value
}
