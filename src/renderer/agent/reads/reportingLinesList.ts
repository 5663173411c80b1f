import type { CheckKey } from '#renderer/model/checks/checkCatalogue.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { type Position, personOf } from '#renderer/model/kinds/holders.ts'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import {
  everyLineOn,
  linesOfHolder,
  type ReportingLine,
} from '#renderer/model/organisation/reportingLines.ts'
import { reportingFindings } from '#renderer/model/organisation/reportingLoops.ts'
import { isExceptionPlacement } from '#renderer/model/organisation/slots.ts'
import { filedInBy } from '#renderer/model/treeIndex/serveScopeBy.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import { unitsRefusal } from '../assignments/unitsRefusal.ts'
import type { CallArguments } from '../calls/call.ts'
import { type AgentRegister, registerFor } from '../people/agentRegister.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { type TreeSeen, treeSeen } from './treeSeen.ts'

const LINE_CHECK = {
  dangling: 'check.reportingDangling',
  ambiguous: 'check.reportingAmbiguous',
  vacant: 'check.reportingVacant',
} as const satisfies { readonly [kind: string]: CheckKey }

export async function reportingLinesList(
  { unitId, roleId, toUnitId, personId, on }: CallArguments<'reportingLines.list'>,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const { index, today } = treeSeen(window)
  const day = isDay(on) ? on : today
  // Without the register the lines stand, and their holders keep their ids.
  const register = await registerFor(window.shell).catch(() => undefined)
  const organisation = index.organisation()
  const refusal = unitsRefusal([unitId, toUnitId], organisation)
  if (refusal) return refusal
  const say = saying(index, register)

  const isHere = (at: Pick<Position, 'roleId' | 'unitId'>) =>
    (!unitId || at.unitId === unitId) && (!roleId || at.roleId === roleId)
  const canonical = (id: string) => register?.canonical(id) ?? id
  const isTheirs = (assignment: Assignment) =>
    !personId || canonical(personOf(assignment)) === canonical(personId)
  const running = organisation.assignments.filter((assignment) => runsOn(assignment, day))
  // The lines of a day are worked out once, so that these are the very same ones.
  const ofPerson = personId
    ? new Set(running.filter(isTheirs).flatMap((held) => linesOfHolder(organisation, held, day)))
    : undefined
  const isWanted = (line: ReportingLine) =>
    isHere(line) &&
    (!toUnitId || (line.state === 'lands' && line.to.unitId === toUnitId)) &&
    (ofPerson?.has(line) ?? true)

  const exceptions = toUnitId
    ? []
    : running.filter((held) => isHere(held) && isTheirs(held) && isExceptionPlacement(organisation, held))
  const findings = reportingFindings(organisation, day).flatMap((found): object[] => {
    if (found.kind !== 'loop') {
      const { kind, line } = found
      const to = line.state === 'lands' ? say.position(line.to) : undefined
      return isWanted(line) ? [{ check: LINE_CHECK[kind], from: say.position(line), to }] : []
    }
    const { chain } = found
    const isMet =
      !toUnitId &&
      (!unitId || chain.some((at) => at.unitId === unitId)) &&
      (!roleId || chain.some((at) => at.roleId === roleId))
    return isMet
      ? [{ check: 'check.reportingLoop' satisfies CheckKey, day: found.day, chain: chain.map(say.position) }]
      : []
  })

  return json({
    day,
    lines: everyLineOn(organisation, day).filter(isWanted).map(say.line),
    ...(exceptions.length > 0 && {
      exceptions: exceptions.map((held) => ({
        ...say.position({ unitId: held.unitId, roleId: held.roleId }),
        ...say.holder(held),
        exception: true,
      })),
    }),
    findings,
  })
}

/** Puts positions, holders and lines into the words of an answer. */
function saying(index: TreeSeen['index'], register: AgentRegister | undefined) {
  const { units, roles, assignments } = index.organisation()
  const filedIn = filedInBy(index)
  const unitName = (id: string) => recordsById(units).get(id)?.name || id

  const position = ({ unitId, roleId, person }: Position) => ({
    scope: filedIn(unitId) ?? '',
    unitId,
    unit: unitName(unitId),
    roleId,
    role: recordsById(roles).get(roleId)?.name || roleId,
    ...(person !== undefined && { person: pickedPerson(person) }),
  })
  const holder = ({ id, person }: Assignment) => ({
    assignmentId: id,
    personId: person.person,
    person: register?.words(person),
  })
  return {
    position,
    holder,
    line(line: ReportingLine): object {
      const { unitId, roleId, kind, source, override, within, from, until, state, reportsTo } = line
      const held = line.assignmentId && recordsById(assignments).get(line.assignmentId)
      return {
        ...position({ unitId, roleId }),
        kind,
        said: source,
        override,
        within,
        from,
        until,
        state,
        reportsToRoleId: reportsTo,
        ...(state === 'lands' && { to: position(line.to) }),
        ...(state === 'ambiguous' && {
          candidates: line.candidates.map((id) => ({ unitId: id, unit: unitName(id) })),
        }),
        ...(held && holder(held)),
      }
    },
  }
}
