/*
 * Lists observations and reads a single one. A list takes the open scope's records from the model
 * and, if asked, those of the scopes below from the tree index. Both go through the same filters
 * and the same line maker, each scope with its own causes, so that an observation is judged
 * against the records it lives with.
 */
import { explainedBy } from '#renderer/model/analysis/causeLinks.ts'
import { findObservation } from '#renderer/model/analysis/labels.ts'
import {
  absorbedBy,
  isArchived,
  isMerged,
  isMoved,
  toneOf,
} from '#renderer/model/analysis/observationStates.ts'
import { causeList, observationList } from '#renderer/model/kinds/workingModel.ts'
import { isMine, type Mine, mineOf } from '#renderer/model/people/isMine.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { observationLine } from './analysisLines.ts'

type Asked = CallArguments<'observations.list'>
type Lists = Pick<IndexedAnalysis, 'causes' | 'observations'>

const analysisHere = ({ model }: Pick<ReadView, 'model'>): Lists => ({
  observations: observationList(model),
  causes: causeList(model),
})

export async function observationsList(args: Asked, view: ReadView): Promise<AgentAnswer> {
  // The register is awaited only when the agent asks for its own observations; otherwise undefined
  // switches that filter off.
  const mine = args.recordedBy === 'me' ? await whoAsks(view) : undefined
  const own = analysisHere(view)
  const below = args.below ? view.tree.index().analysisBelow(view.scope) : []
  return json({
    observations: [
      ...linesOf(own, args, mine),
      ...below.flatMap(({ scope, observations, causes }) => {
        // What a merge took in from here, the scope itself does not know.
        const left = observations.filter(
          ({ id }) => args.includeMerged || !absorbedBy(own.observations, id, scope),
        )
        // Lines from below carry their scope, while lines without one belong to the open scope.
        // Absorption by the open scope was checked just above; linesOf then checks merges within
        // the scope below.
        return linesOf({ observations: left, causes }, args, mine).map((line) => ({ scope, ...line }))
      }),
    ],
  })
}

/**
 * If the register yields nothing, ownership is judged from the account and me alone, with withhold
 * set to false.
 */
async function whoAsks({ account, me, register }: ReadView): Promise<Mine> {
  const people = await register()
  return mineOf({ account, me }, people?.entries, { withhold: people?.withhold ?? false })
}

/**
 * A filter that was not given lets everything through, except two: merged or moved observations
 * and archived ones stay out until they are asked for.
 */
function linesOf({ observations, causes }: Lists, asked: Asked, mine: Mine | undefined): object[] {
  const { includeMerged, includeArchived, impact, tone, about, analysed } = asked
  return observations
    .filter((observation) => {
      // Three ways to be away: marked as merged, marked as moved, or taken in by another
      // observation of the same list.
      const isAway =
        isMerged(observation) || isMoved(observation) || !!absorbedBy(observations, observation.id)
      const isAnalysed = explainedBy(causes, observation.id).length > 0
      // Analysed has three states, hence the typeof test: true wants those with a cause, false
      // those without, and absent wants both. A plain truth test would treat false as not asked.
      return (
        (includeMerged || !isAway) &&
        (includeArchived || !isArchived(observation)) &&
        (!impact || observation.impact === impact) &&
        (!tone || toneOf(observation) === tone) &&
        (!mine || isMine(observation, mine)) &&
        (!about || observation.about?.includes(about)) &&
        (typeof analysed !== 'boolean' || isAnalysed === analysed)
      )
    })
    .map((observation) => observationLine(observation, { observations, causes }))
}

/**
 * None of the list's filters apply here, so an archived or merged observation can still be read.
 * Body and history are added to the same line that the list gives.
 */
export function observationRead({ id }: CallArguments<'observation.read'>, view: ReadView): AgentAnswer {
  const lists = analysisHere(view)
  const observation = recordNamed('observation', id, (said) => findObservation(lists.observations, said))
  if ('refusal' in observation) return observation
  const { body, history } = observation
  return json({ ...observationLine(observation, lists), body, history })
}
