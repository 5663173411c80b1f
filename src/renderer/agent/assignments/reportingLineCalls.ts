import type { UnitLine } from '#renderer/model/kinds/reportingLine.ts'
import { refuseUnitLine } from '#renderer/model/organisation/lineRefusals.ts'
import { unitLinesWith, unitLinesWithout } from '#renderer/model/organisation/ownLines.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { loopRefusal } from '../writes/loopRefusal.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import { lineDays, lineTarget, targetSaid } from './lineTarget.ts'
import { roleRefusal, unitHere } from './unitHere.ts'

export const reportingLineCalls = {
  'reportingLine.remove': { change: removeLine },
  'reportingLine.set': { change: setLine },
} satisfies Calls

const SAID_THERE = 'its lines are said there'

/** Gives a unit a line of its own, in the place of the one it had for the role. */
function setLine(args: CallArguments<'reportingLine.set'>, view: WriteView): Prepared | AgentAnswer {
  const unit = unitHere(args.unitId, view, SAID_THERE)
  if ('refusal' in unit) return unit
  const unknown = roleRefusal(args.roleId, view)
  if (unknown) return unknown
  const days = lineDays(args)
  if ('refusal' in days) return days
  const to = args.to ? lineTarget(args.to, view) : undefined
  if (to && 'refusal' in to) return to

  const kind = to ? (args.kind ?? 'solid') : 'solid'
  const line: UnitLine = { role: args.roleId!, kind, ...given({ to, ...days }) }
  const { organisation } = organisationSeenHere(view)
  const loop = loopRefusal(refuseUnitLine(organisation, unit.id, line, view.today), organisation)
  if (loop) return loop
  const patch = { reportingLines: unitLinesWith(unit.reportingLines, line) }
  return prepared(
    { type: 'element.update', id: unit.id, patch },
    {
      unitId: unit.id,
      roleId: args.roleId,
      ...(to ? { kind, to: targetSaid(to) } : { by: 'nesting' }),
      ...days,
      override: true,
    },
  )
}

/** The unit reports where the operating model says again. */
function removeLine(args: CallArguments<'reportingLine.remove'>, view: WriteView): Prepared | AgentAnswer {
  const unit = unitHere(args.unitId, view, SAID_THERE)
  if ('refusal' in unit) return unit
  const { roleId, kind } = args
  const { reportingLines: held = [] } = unit
  const left = unitLinesWithout(held, roleId ?? '', kind ?? undefined)
  const removed = held.length - left.length
  if (removed === 0) {
    const ofKind = kind ? ` (${kind})` : ''
    return refused(
      'agent.unknownId',
      `a line of ${unit.id}'s own for role ${roleId}${ofKind}: reportingLines.list says which it has`,
    )
  }
  const patch = { reportingLines: left.length > 0 ? left : undefined }
  return prepared({ type: 'element.update', id: unit.id, patch }, { unitId: unit.id, roleId, removed })
}
