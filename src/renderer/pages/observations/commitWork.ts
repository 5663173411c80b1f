import { fromArrays, type Model } from '#renderer/model/kinds/workingModel.ts'
import { analysisIn, type AnalysisLists, stepFor } from '#renderer/model/repositories/analysisLists.ts'
import type { Written } from '#renderer/model/repositories/writeInScope.ts'
import type { WritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

/**
 * Given the lists of a scope as they stand now, answers those that change. Nothing means that the record is gone;
 * `refused` is the text key of a rule that says no by now.
 */
export type ChangeWork = (
  now: AnalysisLists,
) => Partial<AnalysisLists> | { readonly refused: string } | undefined

/**
 * Changes the analysis of the open scope in one step, and answers whether that landed. The person has been told of
 * a no, so a form only stays open then, with all that was typed.
 */
export type Commit = (change: ChangeWork) => boolean

/**
 * The same for a scope below, which answers later. A form that says itself why the scope refused hears it by
 * `refused`, and the person is told there alone.
 */
export type CommitBelow = (
  scope: string,
  change: ChangeWork,
  refused?: (why: string) => void,
) => Promise<Written>

/** `refuse` tells the person, by a text key, of a no that the session has not told. */
export function commitWork(
  session: Pick<ModelSession, 'dispatch' | 'indexed' | 'mayChange'>,
  change: ChangeWork,
  refuse: (key: string) => void,
): boolean {
  if (!session.mayChange()) return false

  const worked = stepOf(session.indexed(), change) ?? { refused: 'command.gone' }
  if ('refused' in worked) {
    refuse(worked.refused)
    return false
  }
  return !worked.step || session.dispatch(worked.step) !== undefined
}

export function commitBelow(writeIn: WritesAcross['writeIn']): CommitBelow {
  return async (scope, change) => {
    let isRefused = false
    const written = await writeIn(scope, ({ model }) => {
      const worked = stepOf(fromArrays(model), change)
      isRefused = worked !== undefined && 'refused' in worked
      return worked && 'step' in worked && worked.step ? [worked.step] : undefined
    })
    return isRefused ? { ok: false, reason: 'refused', scope } : written
  }
}

function stepOf(model: Model, change: ChangeWork) {
  const now = analysisIn(model)
  const changed = change(now)
  if (!changed || 'refused' in changed) return changed
  // What was said about a record goes with it, unless the change tells those lists itself.
  const { comments: _comments, citations: _citations, ...records } = now
  return { step: stepFor(model, { ...records, ...changed }) }
}

/** The lists of records that have a page of their own. */
export type RecordList = 'causes' | 'experiments' | 'observations' | 'solutions'

/** Changes the list of a record for as long as the record is there. */
export function withRecord<L extends RecordList>(
  list: L,
  id: string,
  change: (held: AnalysisLists[L]) => AnalysisLists[L],
): ChangeWork {
  return (now) => (now[list].some((record) => record.id === id) ? { [list]: change(now[list]) } : undefined)
}

/** The same for a step that always changes the record: where it does not, somebody else was first. */
export function takeStep<L extends RecordList>(
  list: L,
  id: string,
  change: (held: AnalysisLists[L]) => AnalysisLists[L],
): ChangeWork {
  return (now) => {
    const next = change(now[list])
    if (next === now[list] && now[list].some((record) => record.id === id)) {
      return { refused: 'observation.changedMeanwhile' }
    }
    return withRecord(list, id, () => next)(now)
  }
}

/** Changes the scope that a record lies in; absent is the open one. */
export function changeIn(
  { commit, changeBelow }: { readonly commit: Commit; readonly changeBelow?: CommitBelow | undefined },
  scope: string | undefined,
  change: ChangeWork,
  refused?: (why: string) => void,
): boolean | Promise<boolean> {
  if (scope === undefined) return commit(change)
  return changeBelow ? changeBelow(scope, change, refused).then(({ ok }) => ok) : false
}
