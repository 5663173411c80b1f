import { type Command, partsOf } from '../commands/command.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { personOf } from '../kinds/holders.ts'
import { isDay } from '../kinds/storedDays.ts'
import { assignmentsOf, type Model } from '../kinds/workingModel.ts'

/**
 * The commands that still say something about the scope as it is now. Whoever has left a role earlier than planned,
 * in this scope, was moved by somebody else, and gets no new role either.
 */
export function stillMeant(model: Model, commands: readonly Command[]): readonly Command[] {
  const held = assignmentsOf(model)
  const passedOver = new Set<string>()
  return commands.filter((command) => {
    const { type } = command
    const id = String(command['id'])
    if (type === 'assignment.add') {
      const added = command['assignment'] as Assignment
      return !held.has(added.id) && !passedOver.has(personOf(added))
    }
    if (type === 'assignment.update' || type === 'assignment.remove') {
      const assignment = held.get(id)
      if (!assignment) return false
      if (!endsLater(assignment, command)) return true
      passedOver.add(personOf(assignment))
      return false
    }
    if (command['id'] === undefined) return true
    if (type.startsWith('relation.')) return model.relations.has(id)
    return !type.startsWith('element.') || model.elements.has(id)
  })
}

/** Whether an update does nothing but move an end that stands already to the same day or a later one. */
function endsLater({ until }: Assignment, { patch }: Command): boolean {
  const next = patch as Partial<Assignment> | undefined
  const isAlone = next !== undefined && Object.keys(next).join() === 'until'
  return isAlone && isDay(until) && isDay(next.until) && until <= next.until
}

/** How many roles the commands end, and how many they begin. */
export function rolesMoved(steps: readonly Command[]) {
  const commands = steps.flatMap(partsOf)
  const ends = ({ type, patch }: Command) =>
    type === 'assignment.remove' ||
    (type === 'assignment.update' && isDay((patch as Partial<Assignment> | undefined)?.until))
  return {
    ended: commands.filter(ends).length,
    begun: commands.filter(({ type }) => type === 'assignment.add').length,
  }
}
