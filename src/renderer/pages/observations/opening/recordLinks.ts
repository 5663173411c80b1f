import { explainedBy } from '#renderer/model/analysis/causeLinks.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import {
  absorbedBy,
  causeAbsorbedBy,
  mergedInto,
  movedTo,
} from '#renderer/model/analysis/observationStates.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import type { Absorption, IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import type { Place } from '#shared/places/place.ts'

import { pictureKey } from '../analysis/recordKeys.ts'
import type { AnalysisRead, AwayLabel, ReaderContext, RecordWords } from '../readers/readerContext.ts'
import { numberedName } from '../readers/recordNames.ts'
import { type HeldRecord, recordById } from '../readers/selectedRecord.ts'
import type { Stage } from './stageLanding.ts'

/** Where a link to a record leads: to its own scope, and what was seen or why to the stage on which it was read. */
export function recordLinkOf({ kind, record, scope }: HeldRecord, here: string, stage: Stage): Place {
  const place = { scope: scope ?? here, page: 'observations', id: record.id }
  return kind === 'observation' || kind === 'cause' ? { ...place, tab: stage } : place
}

interface AwayFrom extends Pick<ReaderContext, 'here' | 'openKey' | 'openScope' | 'nameOfScope'> {
  /** What every scope found out. */
  readonly everywhere: readonly IndexedAnalysis[]
  /** By observation of the open scope, where a scope above has taken it in. */
  readonly absorbedAbove: ReadonlyMap<string, Absorption>
}

interface Target {
  readonly scope: string
  readonly id: string
  readonly date?: string | undefined
}

/** Says where a record went that was merged or moved, and leads there. */
export function recordsAway(from: AwayFrom): Pick<RecordWords, 'causeAway' | 'observationAway'> {
  const { here, everywhere, absorbedAbove, nameOfScope, openKey, openScope } = from
  const listsOf = (scope: string) => everywhere.find((each) => each.scope === scope)
  const openTarget =
    ({ scope, id }: Target) =>
    () =>
      isWithinScope(scope, here) ? openKey(pictureKey(here, scope, id)) : openScope(scope, id)

  const merged = (target: Target | undefined): AwayLabel | undefined => {
    if (!target) return undefined
    const { scope, id, date } = target
    const lists = listsOf(scope)
    const held = lists && recordById(lists, id)
    return {
      label: held ? numberedName(held) : id,
      ...(scope !== here && { scope: nameOfScope(scope) }),
      ...(date !== undefined && { date }),
      open: openTarget(target),
    }
  }

  const moved = ({ history }: Observation): AwayLabel | undefined => {
    const target = movedTo(history)
    if (!target) return undefined
    // It may have been given another number since.
    const now = listsOf(target.scope)?.observations.find(({ id }) => id === target.id)
    const number = now?.number ?? target.number
    return {
      label: number === undefined ? target.id : formatObservationNumber(number),
      scope: nameOfScope(target.scope),
      date: target.date,
      moved: true,
      open: openTarget(target),
    }
  }

  const takenAbove = (id: string): AwayLabel | undefined => {
    const taken = absorbedAbove.get(id)
    if (!taken) return undefined
    const { by, into, intoTitle, date } = taken
    return { label: intoTitle, scope: nameOfScope(by), date, open: () => openScope(by, into) }
  }

  return {
    observationAway: (observation, scope = here) =>
      moved(observation) ??
      merged(mergedTo(observation, scope, absorbedBy(listsOf(scope)?.observations ?? [], observation.id))) ??
      (scope === here ? takenAbove(observation.id) : undefined),
    causeAway: (cause, scope = here) =>
      merged(mergedTo(cause, scope, causeAbsorbedBy(listsOf(scope)?.causes ?? [], cause.id))),
  }
}

/** Where a record of a scope went that was merged: by its own history, or by that of the record which took it in. */
function mergedTo(
  { id, history }: Cause | Observation,
  scope: string,
  survivor: Cause | Observation | undefined,
): Target | undefined {
  const event = mergedInto<{
    readonly kind: string
    readonly id?: string
    readonly scope?: string
    readonly date: string
  }>(history)
  if (event?.id !== undefined) return { scope: event.scope ?? scope, id: event.id, date: event.date }
  if (!survivor) return undefined

  const taken = survivor.history?.find((each) => each.kind === 'absorbed' && each.id === id)
  return { scope, id: survivor.id, date: taken?.date }
}

/** The causes that explain a record: those of its own scope, and those of the open one. */
export function explaining(
  { here, work, below }: AnalysisRead,
  id: string,
  scope = here,
): readonly { readonly cause: Cause; readonly scope?: string }[] {
  if (scope === here) return explainedBy(work.causes, id).map((cause) => ({ cause }))
  const own = below.find((each) => each.scope === scope)?.causes ?? []
  return [
    ...explainedBy(own, id).map((cause) => ({ cause, scope })),
    ...explainedBy(work.causes, id, scope).map((cause) => ({ cause })),
  ]
}
