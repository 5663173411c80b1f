import type { Command } from '../commands/command.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { asNamed, type Canonical, personOf } from '../kinds/holders.ts'
import { pickedPerson } from '../kinds/personReference.ts'
import { addDays, isDay } from '../kinds/storedDays.ts'
import type { PeopleMove, RolePlace } from './peopleToMove.ts'
import type { FiledIn } from './servedScopes.ts'

/** The next place of somebody whose own one ends; “end” is none. */
export type NextPlace = RolePlace | 'end'

export interface PersonMoved {
  readonly move: PeopleMove
  readonly choice: NextPlace
  /** Of the new assignment. The same one on another try keeps it from being made twice. */
  readonly id: string
}

interface Kept {
  scopeOfAssignment(assignment: Assignment): string | undefined
  readonly scopeOfUnit: FiledIn
  readonly canonical?: Canonical
}

/** The commands for each scope that end the old assignments and begin the new ones on the day after. */
export function peopleMoveSteps(
  rows: readonly PersonMoved[],
  { scopeOfAssignment, scopeOfUnit, canonical = asNamed }: Kept,
): ReadonlyMap<string, readonly Command[]> {
  const steps = new Map<string, Command[]>()
  const add = (scope: string, command: Command) => {
    steps.set(scope, [...(steps.get(scope) ?? []), command])
  }
  for (const { move, choice, id } of rows) {
    const { assignment, lastDay } = move
    const keptIn = scopeOfAssignment(assignment)
    if (keptIn === undefined) continue
    add(keptIn, endOf(assignment, lastDay))

    const newScope = choice === 'end' ? undefined : scopeOfUnit(choice.unitId)
    if (choice === 'end' || newScope === undefined) continue
    const begun = nextAssignment({ id, choice, assignment, dayAfter: addDays(lastDay, 1), canonical })
    add(newScope, { type: 'assignment.add', assignment: begun })
  }
  return steps
}

/** One that has not begun by then never was. */
function endOf({ id, from }: Assignment, lastDay: string): Command {
  return isDay(from) && from > lastDay
    ? { type: 'assignment.remove', id }
    : { type: 'assignment.update', id, patch: { until: lastDay } }
}

interface Next {
  readonly id: string
  readonly choice: RolePlace
  readonly assignment: Assignment
  readonly dayAfter: string
  readonly canonical: Canonical
}

/** Whom the person reports to belongs to the old place, and stays with it. */
function nextAssignment({ id, choice, assignment, dayAfter, canonical }: Next): Assignment {
  const { share, from: begun, until, acting } = assignment
  const from = isDay(begun) && begun > dayAfter ? begun : dayAfter
  return {
    id,
    unitId: choice.unitId,
    roleId: choice.roleId,
    person: pickedPerson(canonical(personOf(assignment))),
    ...(share !== undefined && { share }),
    from,
    ...(isDay(until) && until >= from && { until }),
    ...(acting && { acting }),
  }
}
