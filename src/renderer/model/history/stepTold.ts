import type { Command } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import type { ActivityLine } from './activityLine.ts'

/** A step as its line is made: its first command leads. */
export interface StepTold {
  readonly lead: Command
  readonly all: readonly Command[]
  /** The model before the step, in which what it deletes still has a name. */
  readonly before: Model
  readonly nameElsewhere?: NameElsewhere | undefined
}

/** What an element is called that another scope keeps. */
export type NameElsewhere = (id: string) => string | undefined

export const EMPTY_LINE: ActivityLine = { key: 'activity.changed' }

export function ofType({ all }: StepTold, ...types: readonly string[]): Command[] {
  return all.filter(({ type }) => types.includes(type))
}

export function nameValue(name: unknown): Pick<ActivityLine, 'name'> {
  return typeof name === 'string' && name !== '' ? { name } : {}
}

export function elementName({ elements }: Model, id: unknown): string | undefined {
  return elements.get(id as string)?.name || undefined
}
