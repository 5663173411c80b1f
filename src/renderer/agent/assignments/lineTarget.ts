import { personOf } from '#renderer/model/kinds/holders.ts'
import type { HolderLine, LineTarget } from '#renderer/model/kinds/reportingLine.ts'
import { registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import type { CallArguments } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { daysPatch } from '../writes/daysPatch.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import { dayRefusal } from './dayRefusal.ts'
import { roleRefusal } from './unitHere.ts'

type AskedTarget = NonNullable<CallArguments<'reportingLine.set'>['to']>
type AskedLine = NonNullable<CallArguments<'assignment.add'>['reportsTo']>[number]

/** The role in a unit that somebody is to report to, wherever the unit is kept. */
export function lineTarget(
  { unitId, roleId, person }: AskedTarget,
  view: WriteView,
  place = '',
): LineTarget | AgentRefusal {
  const { organisation, unitAt } = organisationSeenHere(view)
  const unit = unitAt(unitId ?? '')
  if (!unitId || !unit) {
    return refused(
      'agent.unknownId',
      `${place}unit ${unitId}, a unit anywhere in the organisation (assignments.list)`,
    )
  }
  const unknown = roleRefusal(roleId, view)
  if (!roleId || unknown) return refused('agent.unknownId', `${place}role ${roleId}`)
  const target = { scope: unit.scope, unit: unitId, role: roleId }
  if (!person) return target

  const register = registerOf(view.people ?? [])
  const standing = (id: string) => resolvePerson(id, register)?.id ?? id
  const holder = organisation.assignments.find(
    (held) =>
      held.unitId === unitId && held.roleId === roleId && standing(personOf(held)) === standing(person),
  )
  return holder
    ? { ...target, person: personOf(holder) }
    : refused(
        'agent.badArguments',
        `${place}${person} holds no ${roleId} in ${unitId}: a line to one person names a holder of that role there (assignments.list)`,
      )
}

/** The lines that one holder is to have for themselves. */
export function holderLines(
  asked: readonly AskedLine[] | null | undefined,
  view: WriteView,
): readonly HolderLine[] | AgentRefusal {
  const lines: HolderLine[] = []
  for (const [at, { to: said, ...line }] of (asked ?? []).entries()) {
    const to = lineTarget(said ?? { unitId: null, roleId: null }, view, `reportsTo[${at}]: `)
    if ('refusal' in to) return to
    const days = lineDays(line)
    if ('refusal' in days) return days
    const kind = line.kind ?? 'solid'
    if (lines.some((other) => other.kind === kind)) {
      return refused('agent.badArguments', `reportsTo says two ${kind} lines: at most one of each kind`)
    }
    lines.push({ to, kind, ...given(days) })
  }
  return lines
}

/** Null leaves an end of a line open. */
export function lineDays(
  line: Pick<AskedLine, 'from' | 'until'>,
): { readonly [End in 'from' | 'until']?: string | undefined } | AgentRefusal {
  const { from, until } = line
  return dayRefusal({ from: from ?? undefined, until: until ?? undefined }) ?? daysPatch(line)
}

export function targetSaid({ scope, unit, role, person }: LineTarget) {
  return { scope, unitId: unit, roleId: role, person }
}
