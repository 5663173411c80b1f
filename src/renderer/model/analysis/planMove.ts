import { byId } from '#shared/order.ts'

import { isAbout } from '../comments/commentable.ts'
import type { Cause, CauseStrength } from '../kinds/cause.ts'
import type { Observation, ObservationEvent } from '../kinds/observation.ts'
import { grouped } from '../lists/grouped.ts'
import {
  addressKey,
  type AnalysisWork,
  analysisWork,
  carrySaid,
  changeObservation,
  isAbsorbedElsewhere,
  observationAt,
  type RecordAddress,
  sameAddress,
  type ScopeAnalysis,
  targetOf,
  withScopesAbove,
} from './analysisWork.ts'
import { isCauseMerged, isRootCause } from './causes.ts'
import { nextObservationNumber } from './labels.ts'
import { isArchived, isMerged, isMoved } from './observationStates.ts'
import { addressing } from './rootRefusal.ts'

export interface MoveRequest {
  /** Every scope that `scopesForMove` names. */
  readonly scopes: readonly ScopeAnalysis[]
  readonly from: RecordAddress
  /** The scope that it goes to. */
  readonly to: string
  readonly date: string
  /** Whether the scope that it goes to knows an element. */
  readonly holds?: ((element: string) => boolean) | undefined
}

type MoveRefusal = 'missing' | 'sameScope' | 'unknownScope' | 'moved' | 'merged' | 'archived' | 'taken'

/** A cause that explains the observation where it is, and the solutions that count on that. */
interface ExplainingCause {
  readonly holder: RecordAddress
  readonly strength: CauseStrength
  readonly solutions: readonly RecordAddress[]
}

export type MovePlan =
  | { readonly ok: false; readonly refusal: MoveRefusal; readonly cut: readonly ExplainingCause[] }
  | {
      readonly ok: true
      readonly number: number
      /** Whether it comes back to a scope that it had left. */
      readonly revived: boolean
      /** What explains it no more: no cause is rewritten. */
      readonly cut: readonly ExplainingCause[]
      /** What explains it again. */
      readonly restored: readonly ExplainingCause[]
      readonly comments: number
      /** The elements it is about that the other scope does not know. */
      readonly dangling: readonly string[]
      readonly observation: Observation
      /** Every scope that changes, whole: the old home, the new one, then the others by path. */
      readonly writes: readonly ScopeAnalysis[]
    }

/** The scopes that must be read before a move can be planned; ask again once the record's own scope was read. */
export function scopesForMove(
  from: RecordAddress,
  to: string,
  read: readonly ScopeAnalysis[] = [],
): string[] {
  const home = read.find(({ scope }) => scope === from.scope)
  const absorbed = observationAt(home, from.id)?.history.filter(({ kind }) => kind === 'absorbed') ?? []
  return withScopesAbove(
    [from.scope, to],
    absorbed.flatMap(({ scope }) => scope ?? []),
  )
}

/** Works out what becomes of every scope when an observation moves, or why it cannot. */
export function planMove(request: MoveRequest): MovePlan {
  const { scopes, from, to, date, holds = () => true } = request
  const home = scopes.find(({ scope }) => scope === from.scope)
  const target = scopes.find(({ scope }) => scope === to)
  const held = observationAt(home, from.id)
  const cut = home ? explaining(scopes, from) : []
  const refusal = held ? moveRefusal(request, held, target) : 'missing'
  if (!held || !target || refusal) return { ok: false, refusal: refusal ?? 'unknownScope', cut }

  const tombstone = observationAt(target, from.id)
  const number = tombstone?.number ?? nextObservationNumber(target.observations)
  const arrived = { scope: to, id: from.id }
  const observation: Observation = {
    ...held,
    number,
    history: [
      ...held.history.map((event) => toldIn(to, event, from.scope)),
      { date, kind: 'movedIn', id: from.id, scope: from.scope, number: held.number },
    ],
  }

  const work = analysisWork(scopes)
  const left: ObservationEvent = { date, kind: 'moved', id: from.id, scope: to, number }
  changeObservation(work, from, () => ({ ...held, history: [...held.history, left] }))
  if (tombstone) changeObservation(work, arrived, () => observation)
  else work.put(to, { observations: [...target.observations, observation] })
  tellAbsorbed(work, held, from, to)
  carrySaid(work, 'observation', from, arrived)

  const about = { kind: 'observation', id: from.id }
  return {
    ok: true,
    number,
    revived: tombstone !== undefined,
    cut,
    restored: tombstone ? explaining(scopes, arrived) : [],
    comments: home?.comments?.filter((comment) => isAbout(comment, about)).length ?? 0,
    dangling: (held.about ?? []).filter((element) => !holds(element)),
    observation,
    writes: work.changed([from.scope, to]),
  }
}

function moveRefusal(
  { scopes, from, to }: MoveRequest,
  held: Observation,
  target: ScopeAnalysis | undefined,
): MoveRefusal | undefined {
  if (to === from.scope) return 'sameScope'
  if (!target) return 'unknownScope'
  if (isMoved(held)) return 'moved'
  if (isMerged(held) || isAbsorbedElsewhere(scopes, from, 'observation')) return 'merged'
  if (isArchived(held)) return 'archived'
  const standing = observationAt(target, from.id)
  return standing && !isMoved(standing) ? 'taken' : undefined
}

/** A merge event, told in another scope than the one in which it was written. */
function toldIn(scope: string, event: ObservationEvent, writtenIn: string): ObservationEvent {
  if (event.kind !== 'absorbed' && event.kind !== 'merged') return event
  const { scope: named = writtenIn, ...rest } = event
  return { ...rest, ...(named !== scope && { scope: named }) }
}

/** Lets the observations that were merged into the moving one name its new home. */
function tellAbsorbed(work: AnalysisWork, held: Observation, from: RecordAddress, to: string): void {
  for (const { kind, id, scope = from.scope } of held.history) {
    if (kind !== 'absorbed' || id === undefined) continue
    changeObservation(work, { scope, id }, (absorbed) => {
      const at = absorbed.history.findLastIndex(
        (event) => event.kind === 'merged' && sameAddress(targetOf(scope, { id: '', ...event }), from),
      )
      const merged = absorbed.history[at]
      if (!merged) return absorbed
      const { scope: _scope, ...rest } = merged
      return {
        ...absorbed,
        history: absorbed.history.with(at, { ...rest, ...(to !== scope && { scope: to }) }),
      }
    })
  }
}

interface Explainer {
  readonly cause: Cause
  readonly holder: RecordAddress
  readonly strength: CauseStrength
}

/** The causes that explain a record, each with the solutions that address a root cause behind it. */
function explaining(scopes: readonly ScopeAnalysis[], record: RecordAddress): ExplainingCause[] {
  const explainers = explainersIn(scopes)
  const solutionsBehind = (explainer: Explainer) => {
    const met = new Map([[addressKey(explainer.holder), explainer]])
    for (const { holder } of met.values()) {
      for (const next of explainers.get(addressKey(holder)) ?? []) {
        const key = addressKey(next.holder)
        if (!met.has(key)) met.set(key, next)
      }
    }
    const found = [...met.values()].flatMap(({ cause, holder: { scope } }) => {
      const solutions = scopes.find((read) => read.scope === scope)?.solutions ?? []
      return isRootCause(cause) ? addressing(solutions, cause.id).map(({ id }) => ({ scope, id })) : []
    })
    return [...new Map(found.map((address) => [addressKey(address), address])).values()]
  }
  return (explainers.get(addressKey(record)) ?? [])
    .toSorted(
      (one, other) => byId(one.holder.scope, other.holder.scope) || one.cause.number - other.cause.number,
    )
    .map((explainer) => ({
      holder: explainer.holder,
      strength: explainer.strength,
      solutions: solutionsBehind(explainer),
    }))
}

/** By the record that they explain. */
function explainersIn(scopes: readonly ScopeAnalysis[]): ReadonlyMap<string, readonly Explainer[]> {
  const explainers = scopes.flatMap(({ scope, causes }) =>
    causes
      .filter((cause) => !isCauseMerged(cause))
      .flatMap((cause) =>
        cause.explains.map((link) => ({
          cause,
          holder: { scope, id: cause.id },
          strength: link.strength,
          target: targetOf(scope, link),
        })),
      ),
  )
  return grouped(explainers, ({ target }) => [addressKey(target)])
}
