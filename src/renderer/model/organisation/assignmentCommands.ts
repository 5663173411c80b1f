import { plainFamily } from '../commands/plainFamily.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { isDay } from '../kinds/storedDays.ts'

/** A day that is missing or unreadable is never out of order. */
function assignmentDaysInOrder({ from, until }: Pick<Assignment, 'from' | 'until'>): boolean {
  return !isDay(from) || !isDay(until) || from <= until
}

export const ASSIGNMENT_COMMANDS = plainFamily('assignments', {
  fields: {
    unitId: true,
    roleId: true,
    person: true,
    share: true,
    from: true,
    until: true,
    acting: true,
    reportsTo: true,
    endedByLeaving: true,
  },
  refuses: ({ next }) => (assignmentDaysInOrder(next) ? undefined : 'command.datesOutOfOrder'),
})
