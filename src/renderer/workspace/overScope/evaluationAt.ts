import { asPrinted } from '#renderer/model/evaluations/evaluationPrint.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { StoodAt } from '#renderer/records/references/referenceReads.ts'

/** A text that refers to something older says only that it has changed. */
const LOOK_BACK = 50

/** Tells how an evaluation stood at a revision of its scope, as far as the history reaches. */
export function evaluationAt({ history, scopes }: Pick<Repositories, 'history' | 'scopes'>): StoodAt {
  return async (path, evaluation, revision, print) => {
    const printed = print === undefined ? undefined : asPrinted(evaluation, print)
    if (printed) return printed

    const now = await readScope(scopes, path)
    if (!now) return 'changed'
    if (now.revision === revision) return 'same'
    const record = { kind: 'evaluation', id: evaluation.id } as const
    const { entries } = await history.entries({ scopes: [now.id], record, limit: LOOK_BACK })
    for (const entry of entries) {
      const state = await history.stateAt(now.id, entry.id)
      if (state?.revision === revision) {
        return state.model.evaluations?.find((each) => each.id === evaluation.id) ?? 'changed'
      }
    }
    return 'changed'
  }
}
