import { type Patch, patched } from '#renderer/model/commands/recordChanges.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import type { HolderLine } from '#renderer/model/kinds/reportingLine.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { assignmentsOf } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { refusePersonLines } from '#renderer/model/organisation/lineRefusals.ts'
import { heldUntil } from '#renderer/model/organisation/rolesEnded.ts'
import { isExceptionPlacement } from '#renderer/model/organisation/slots.ts'
import {
  type RegisterEntry,
  registerOf,
  resolvePerson,
  standingOn,
} from '#renderer/model/people/registerEntry.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { daysPatch } from '../writes/daysPatch.ts'
import { freshId } from '../writes/freshId.ts'
import { loopRefusal } from '../writes/loopRefusal.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import { wrong } from '../writes/wrong.ts'
import { dayRefusal } from './dayRefusal.ts'
import { holderLines, targetSaid } from './lineTarget.ts'
import { assignmentsList } from './listAssignments.ts'
import { reportingLineCalls } from './reportingLineCalls.ts'
import { roleRefusal, unitHere } from './unitHere.ts'

export const assignmentCalls = {
  'assignment.add': { change: addAssignment },
  'assignment.end': { change: endAssignment },
  'assignment.update': { change: updateAssignment },
  'assignments.list': { anywhere: assignmentsList },
  ...reportingLineCalls,
} satisfies Calls

function addAssignment(args: CallArguments<'assignment.add'>, view: WriteView): Prepared | AgentAnswer {
  const { unitId, roleId, personId, share, acting, reportsTo } = args
  const unit = unitHere(unitId, view, 'its people are assigned there')
  if ('refusal' in unit) return unit
  const unknown = roleRefusal(roleId, view)
  if (unknown) return unknown
  const holder = holderArgument(personId, view)
  if ('refusal' in holder) return holder
  const noDay = dayRefusal(args)
  if (noDay) return noDay
  const days = daysPatch({ from: args.from ?? view.today, until: args.until })
  if ('refusal' in days) return days
  const { leftOn } = holder
  if (leftOn !== undefined && days.from! > leftOn) return wrong(`${holder.id} leaves on ${leftOn}`)
  const lines = holderLines(reportsTo, view)
  if ('refusal' in lines) return lines

  const held = assignmentsOf(view.model)
  const said: Assignment = {
    id: freshId('as', view, (id) => held.has(id)),
    unitId: unit.id,
    roleId: roleId!,
    person: pickedPerson(holder.id),
    ...given({ share: shareOf(share), ...days, acting: acting || undefined }),
  }
  const assignment = heldUntil(said, leftOn)
  const again = [...held.values()].filter((other) => holdsTheSame(other, assignment))
  return (
    lineLoop(assignment, lines, view) ??
    prepared(
      {
        type: 'assignment.add',
        assignment: { ...assignment, ...(lines.length > 0 && { reportsTo: lines }) },
      },
      {
        id: assignment.id,
        unitId,
        roleId,
        personId: holder.id,
        from: assignment.from,
        until: assignment.until,
        ...(again.length > 0 && { heldAlready: again.map(({ id }) => id) }),
        ...placementSaid(assignment, view),
        ...linesSaid(lines),
      },
    )
  )
}

/** Whether the person holds the role there already as the new assignment begins. */
function holdsTheSame(held: Assignment, { unitId, roleId, person, from = '' }: Assignment): boolean {
  return held.unitId === unitId && held.roleId === roleId && same(held.person, person) && runsOn(held, from)
}

function updateAssignment(
  { id, reportsTo, ...args }: CallArguments<'assignment.update'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = assignmentsOf(view.model).get(id ?? '')
  if (!held) {
    return refused(
      'agent.unknownId',
      `assignment ${id}: one this scope keeps (assignments.list says the scope of each)`,
    )
  }
  if (args.from === null) {
    return wrong('"from" may be moved and not cleared: an assignment begins on a day')
  }
  const noDay = dayRefusal({ from: args.from, until: args.until ?? undefined })
  if (noDay) return noDay
  const days = daysPatch(args, held)
  if ('refusal' in days) return days
  const lines = reportsTo === undefined ? undefined : holderLines(reportsTo, view)
  if (lines && 'refusal' in lines) return lines

  const { share, acting } = args
  const said: Patch<Assignment> = {
    ...(share !== undefined && { share: shareOf(share) }),
    ...(acting !== undefined && { acting: acting || undefined }),
    ...days,
    ...(lines && { reportsTo: lines.length > 0 ? lines : undefined }),
  }
  const patch: Patch<Assignment> = Object.fromEntries(
    Object.entries(said).filter(([field, value]) => !same(value, held[field as keyof Assignment])),
  )
  const changed = Object.keys(patch)
  if (changed.length === 0) return wrong(`nothing to change: ${id} already says that`)
  const loop = patch.reportsTo && lineLoop(held, patch.reportsTo, view)
  if (loop) return loop

  const next = patched(held, patch).record
  const isCleared = changed.includes('reportsTo') && !next.reportsTo
  return prepared(
    { type: 'assignment.update', id, patch },
    {
      id,
      changed,
      ...placementSaid(next, view),
      ...linesSaid(next.reportsTo ?? []),
      ...(isCleared && { reportsTo: [], note: 'The holder reports where the model says again.' }),
    },
  )
}

/** It stays as what the person held. */
function endAssignment({ id, on }: CallArguments<'assignment.end'>, view: WriteView): Prepared | AgentAnswer {
  const held = assignmentsOf(view.model).get(id ?? '')
  if (!held) return refused('agent.unknownId', `assignment ${id}`)
  const last = on ?? view.today
  if (!isDay(last)) return wrong('"on" must be yyyy-mm-dd')
  const { from, until } = held
  if (from !== undefined && from > last) {
    return wrong(`${id} begins on ${from}, after ${last}: it was never held, and a person removes it`)
  }
  if (until !== undefined && until <= last) return wrong(`${id} ended on ${until} already`)
  return prepared({ type: 'assignment.update', id, patch: { until: last } }, { id, until: last })
}

/** In per cent; all of somebody's time is not written down. */
function shareOf(share: number | null | undefined): number | undefined {
  return typeof share === 'number' && share < 100 ? share / 100 : undefined
}

/** Only somebody who is still there is assigned, and until their last day where that is known. */
function holderArgument(
  personId: string | null,
  { people, today }: WriteView,
): Pick<RegisterEntry, 'id' | 'leftOn'> | AgentRefusal {
  if (people === undefined && personId) return { id: personId }
  const entry = people && resolvePerson(personId ?? '', registerOf(people))
  if (!entry) return refused('agent.unknownId', `person ${personId}`)
  if (standingOn(entry, today) === 'active') return entry
  const state = entry.state === 'left' ? 'left' : 'been forgotten'
  return wrong(`${personId} has ${state}: only someone still with the organisation is assigned`)
}

function lineLoop(
  assignment: Assignment,
  lines: readonly HolderLine[],
  view: WriteView,
): AgentRefusal | undefined {
  if (lines.length === 0) return undefined
  const { organisation } = organisationSeenHere(view)
  return loopRefusal(refusePersonLines(organisation, assignment, lines, view.today), organisation)
}

function placementSaid(assignment: Assignment, view: WriteView) {
  return isExceptionPlacement(organisationSeenHere(view).organisation, assignment)
    ? {
        exception: true,
        note: "An exception placement: the role is not one of the unit's slots. Say so to the person.",
      }
    : {}
}

function linesSaid(lines: readonly HolderLine[]) {
  if (lines.length === 0) return {}
  return { reportsTo: lines.map(({ to, ...line }) => ({ to: targetSaid(to), ...line })), override: true }
}
