import { analysisIn, type AnalysisLists, stepFor } from '#renderer/model/repositories/landBelow.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { useChangeBelow } from '#renderer/shell/writing/useChangeBelow.ts'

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

type Below = ReturnType<typeof useChangeBelow>

/**
 * The same for a scope below, which answers later. A form that says itself why the scope refused hears it by
 * `refused`, and the person is told there alone.
 */
export type CommitBelow = (
  scope: string,
  change: ChangeWork,
  refused?: (why: string) => void,
) => ReturnType<Below>

/** `refuse` tells the person, by a text key, of a no that the session has not told. */
export function commitWork(
  session: Pick<ModelSession, 'dispatch' | 'indexed' | 'mayChange'>,
  change: ChangeWork,
  refuse: (key: string) => void,
): boolean {
  if (!session.mayChange()) return false

  const model = session.indexed()
  const now = analysisIn(model)
  const changed = change(now) ?? { refused: 'command.gone' }
  if ('refused' in changed) {
    refuse(changed.refused)
    return false
  }
  // What was said about a record goes with it, unless the change tells those lists itself.
  const { comments: _comments, citations: _citations, ...records } = now
  const step = stepFor(model, { ...records, ...changed })
  return !step || session.dispatch(step) !== undefined
}

export function commitBelow(land: Below): CommitBelow {
  return async (scope, change) => {
    let refused: string | undefined
    const landed = await land(scope, (now) => {
      const changed = change(now)
      refused = changed && 'refused' in changed ? changed.refused : undefined
      return changed && !('refused' in changed) ? { ...now, ...changed } : undefined
    })
    return landed.ok || refused === undefined ? landed : { ok: false, reason: 'refused', refused, scope }
  }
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
