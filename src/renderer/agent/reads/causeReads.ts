import { isCauseMerged, isRootCause } from '#renderer/model/analysis/causes.ts'
import { findCause } from '#renderer/model/analysis/labels.ts'
import { causeAbsorbedBy } from '#renderer/model/analysis/observationStates.ts'
import { causeList, observationList } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { causeLine } from './analysisLines.ts'

export function causesList(
  { includeMerged, state, root }: CallArguments<'causes.list'>,
  { model }: ReadView,
): AgentAnswer {
  const [observations, causes] = [observationList(model), causeList(model)]
  const listed = causes.filter(
    (cause) =>
      (includeMerged || !(isCauseMerged(cause) || causeAbsorbedBy(causes, cause.id))) &&
      (!state || cause.state === state) &&
      (!root || isRootCause(cause)),
  )
  return json({ causes: listed.map((cause) => causeLine(cause, { observations, causes })) })
}

export function causeRead({ id }: CallArguments<'cause.read'>, { model }: ReadView): AgentAnswer {
  const [observations, causes] = [observationList(model), causeList(model)]
  const cause = recordNamed('cause', id, (said) => findCause(causes, said))
  if ('refusal' in cause) return cause
  const { body, history = [] } = cause
  return json({ ...causeLine(cause, { observations, causes }), body, history })
}
