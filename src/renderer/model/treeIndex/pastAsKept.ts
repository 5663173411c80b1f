import { isMoved } from '../analysis/observationStates.ts'
import { isStandIn } from '../elements/standIns.ts'
import { evaluationId } from '../evaluations/evaluationId.ts'
import type { Element } from '../kinds/element.ts'
import type { Evaluation } from '../kinds/evaluation.ts'
import type { Observation } from '../kinds/observation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { standInFor } from './standInFor.ts'
import type { TreeIndex } from './treeIndex.ts'

interface Scopes {
  /** The path of the scope itself. */
  readonly scope: string
  readonly index: TreeIndex
}

/**
 * An earlier state of a scope, in which all that moved to another scope since, or came from one, is as it is now: put
 * back as it was, it would stand in both scopes, or in neither.
 */
export function pastAsKept(then: StoredModel, now: StoredModel, scopes: Scopes): StoredModel {
  const { index } = scopes
  const elements = elementsMoved(then.elements, now.elements, scopes)
  const observations = observationsMoved(then.observations, now.observations)
  const isOfMoved = ({ about }: { readonly about: { readonly id: string } }) =>
    elements.has(about.id) || observations.has(about.id)
  const held = recordsById(now.elements)
  const drawn = [...elements].flatMap((id) => held.get(id) ?? standInFor(index, id) ?? [])
  return {
    ...then,
    ...evaluatedWhereKept(then, index),
    elements: [...then.elements.filter(({ id }) => !elements.has(id)), ...drawn],
    observations: asNow(then.observations, now.observations, ({ id }) => observations.has(id)),
    assignments: asNow(then.assignments, now.assignments, ({ unitId }) => elements.has(unitId)),
    comments: asNow(then.comments, now.comments, isOfMoved),
    citations: asNow(then.citations, now.citations, isOfMoved),
  }
}

function asNow<R>(then: readonly R[] = [], now: readonly R[] = [], hasMoved: (record: R) => boolean): R[] {
  return [...then.filter((record) => !hasMoved(record)), ...now.filter(hasMoved)]
}

/** Those that another scope has taken over, or handed over to this one. */
function elementsMoved(
  then: readonly Element[],
  now: readonly Element[],
  { scope, index }: Scopes,
): ReadonlySet<string> {
  const [was, is] = [recordsById(then), recordsById(now)]
  const ids = [...was.keys(), ...is.keys()].filter((id) => {
    const [before, after] = [was.get(id), is.get(id)]
    const wasOwn = before !== undefined && !isStandIn(before)
    const isOwn = after !== undefined && !isStandIn(after)
    if (wasOwn === isOwn) return false
    const { master, conflict = [], declarations = [], drawnIn = [] } = index.lookup(id) ?? {}
    const isElsewhere = [master, ...conflict, ...declarations].some((path) => (path ?? scope) !== scope)
    // What nobody else has now would be gone for all who draw it.
    return wasOwn ? isElsewhere : !isElsewhere && (before !== undefined || drawnIn.length > 0)
  })
  return new Set(ids)
}

function observationsMoved(
  then: readonly Observation[] = [],
  now: readonly Observation[] = [],
): ReadonlySet<string> {
  const was = recordsById(then)
  const moved = now.filter((observation) => {
    const before = was.get(observation.id)
    if (before) return isMoved(before) !== isMoved(observation)
    return observation.history.some(({ kind }) => kind === 'movedIn')
  })
  return new Set(moved.map(({ id }) => id))
}

/** A building block may have moved between other scopes, and its evaluations name the one that keeps it. */
function evaluatedWhereKept(
  { evaluations = [], decisions = [] }: StoredModel,
  index: TreeIndex,
): Pick<StoredModel, 'decisions' | 'evaluations'> {
  const renamed = new Map<string, string>()
  const evaluated = evaluations.map((evaluation): Evaluation => {
    const block = {
      ...evaluation.block,
      scope: index.lookup(evaluation.block.id)?.master ?? evaluation.block.scope,
    }
    const id = evaluationId(block)
    renamed.set(evaluation.id, id)
    return { ...evaluation, id, block }
  })
  return {
    evaluations: evaluated,
    decisions: decisions.map((decision) => {
      const evaluation = renamed.get(decision.chooses?.evaluation ?? '')
      return evaluation === undefined
        ? decision
        : { ...decision, chooses: { ...decision.chooses!, evaluation } }
    }),
  }
}
