import { type Command, type StepFields, oneCommand } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { assignmentsIn, personOf } from '../kinds/holders.ts'
import { endedBy } from '../kinds/inForce.ts'
import { isDay } from '../kinds/storedDays.ts'

/** A role that somebody holds in a unit that goes. */
export type EndingRole = Pick<Assignment, 'person' | 'roleId' | 'unitId'>

/** The roles that end because units go; `earlier` counts those that had ended by themselves. */
export function rolesEndedBy(
  assignments: readonly Assignment[],
  unitIds: Iterable<string>,
  today?: string,
): { readonly roles: readonly EndingRole[]; readonly earlier: number } {
  const held = assignmentsIn(assignments, unitIds)
  const ending = held.filter((assignment) => today === undefined || !endedBy(assignment, today))
  const roles = new Map(
    ending.map(({ person, roleId, unitId }) => [
      JSON.stringify([person.person, roleId, unitId]),
      { person, roleId, unitId },
    ]),
  )
  return { roles: [...roles.values()], earlier: held.length - ending.length }
}

const say = plainCommands('assignments')

/** What somebody holds who leaves after a last day. What that cuts off comes back should they stay. */
export function heldUntil(assignment: Assignment, lastDay: string | undefined): Assignment {
  const { until } = assignment
  if (lastDay === undefined || (isDay(until) && until <= lastDay)) return assignment
  return { ...assignment, until: lastDay, endedByLeaving: until === undefined ? {} : { until } }
}

/** Ends what people hold on their last day. What would begin after it was never held, and goes. */
function endingFor(
  assignments: readonly Assignment[],
  persons: ReadonlySet<string>,
  lastDay: string,
): Command[] {
  return heldBy(assignments, persons).flatMap((held) => {
    const { id, from } = held
    if (isDay(from) && from > lastDay) return [say.remove(id)]
    const ended = heldUntil(held, lastDay)
    if (ended === held) return []
    const { until, endedByLeaving } = ended
    return [say.update(id, { until, endedByLeaving })]
  })
}

/** Gives people back what their leaving on that day ended. */
function restoringFor(
  assignments: readonly Assignment[],
  persons: ReadonlySet<string>,
  lastDay: string,
): Command[] {
  return heldBy(assignments, persons).flatMap(({ id, until, endedByLeaving }) =>
    endedByLeaving && until === lastDay
      ? [say.update(id, { until: endedByLeaving.until, endedByLeaving: undefined })]
      : [],
  )
}

const heldBy = (assignments: readonly Assignment[], persons: ReadonlySet<string>) =>
  assignments.filter((assignment) => persons.has(personOf(assignment)))

export function leavingStep(
  assignments: readonly Assignment[],
  persons: ReadonlySet<string>,
  lastDay: string,
  meta?: StepFields,
): { readonly command: Command; readonly ended: number } | undefined {
  const commands = endingFor(assignments, persons, lastDay)
  const command = oneStep(commands, meta)
  return command && { command, ended: commands.length }
}

export function returningStep(
  assignments: readonly Assignment[],
  persons: ReadonlySet<string>,
  lastDay: string,
  meta?: StepFields,
): { readonly command: Command; readonly restored: number } | undefined {
  const commands = restoringFor(assignments, persons, lastDay)
  const command = oneStep(commands, meta)
  return command && { command, restored: commands.length }
}

function oneStep(commands: readonly Command[], meta?: StepFields): Command | undefined {
  return commands.length > 0 ? oneCommand(commands, meta) : undefined
}
