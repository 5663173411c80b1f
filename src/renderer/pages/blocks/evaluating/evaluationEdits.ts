import type { EvaluationChange } from '#renderer/records/buildingBlocks/evaluationWrites.ts'

/** Somebody else may have ticked it already, so each says what is to be and does not turn what is. */
function ticked(ids: readonly string[], id: string, isOn: boolean): readonly string[] {
  if (ids.includes(id) === isOn) return ids
  return isOn ? [...ids, id] : ids.filter((each) => each !== id)
}

export function contextApplied(id: string, isOn: boolean): EvaluationChange {
  return (evaluation) => ({ ...evaluation, contexts: ticked(evaluation.contexts, id, isOn) })
}

/** What is no longer weighed cannot stay the choice. */
export function optionWeighed(id: string, isOn: boolean): EvaluationChange {
  return (evaluation) => {
    const next = { ...evaluation, options: ticked(evaluation.options, id, isOn) }
    if (isOn || evaluation.chosen !== id) return next
    const { chosen: _chosen, decidedBy: _decided, ...open } = next
    return open
  }
}
