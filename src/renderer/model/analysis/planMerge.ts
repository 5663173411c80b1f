/*
 * Plans how several observations or causes become one survivor, and returns the changed scopes for
 * the caller to write. The request passes its refusal checks first, on the scopes as they were
 * read: records, then settled values, then the root rule. After that a single work object is
 * changed in order: the survivor takes in the others, links move, comments go along. Each step
 * finds there what the step before it left, so the survivor that is returned comes from a last
 * look at it. Absorbed records stay in their scopes and carry an event that names the survivor.
 */
import { given } from '#shared/given.ts'

import type { Cause, CauseEvent } from '../kinds/cause.ts'
import type { Observation, ObservationEvent } from '../kinds/observation.ts'
import { isDay } from '../kinds/storedDays.ts'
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
import { causeEvidence } from './bodySections.ts'
import { explainedBy } from './causeLinks.ts'
import { changedRecord, titleOr } from './changedRecord.ts'
import { type Joined, type MergeChoices, type MergeLink, mergeLinks, moveLinks } from './mergeLinks.ts'
import { updateObservation } from './observations.ts'
import { isArchived, isMoved, mergedInto, toneOf, tonesMerge } from './observationStates.ts'
import { addressing } from './rootRefusal.ts'

/** The survivor's fields as a person settled them. */
export interface MergedObservation extends Partial<
  Pick<Observation, 'title' | 'where' | 'about' | 'impact' | 'date' | 'body'>
> {
  /**
   * Handed on to `updateObservation` with the other values; nothing here looks into it.
   */
  readonly by?: unknown
}

/**
 * A field that is left out keeps what the survivor already has; nothing is taken from the absorbed
 * causes.
 */
export interface MergedCause extends Partial<Pick<Cause, 'title' | 'state' | 'body'>> {
  /**
   * Left out, the survivor stays root or not as it was; an explicit false takes the mark away.
   */
  readonly root?: boolean
}

export type MergeRequest = {
  readonly survivor: RecordAddress
  /**
   * A repeated address counts once. An empty list is refused, and so is one that names the
   * survivor.
   */
  readonly absorbed: readonly RecordAddress[]
  /** Every scope that `scopesForMerge` names. */
  readonly scopes: readonly ScopeAnalysis[]
  readonly choices?: MergeChoices | undefined
  /** The day of the merge; a plan that is only shown may leave it empty. */
  readonly date: string
} & (
  | { readonly kind: 'observation'; readonly values?: MergedObservation | undefined }
  | { readonly kind: 'cause'; readonly values?: MergedCause | undefined }
)

type MergeRefusal =
  | 'nothing'
  | 'survivorAbsorbed'
  | 'missing'
  | 'merged'
  | 'archived'
  | 'mixedTone'
  | 'notADay'
  | 'unverified'
  | 'command.rootExplained'
  | 'command.rootAddressed'

interface RefusedMerge {
  readonly ok: false
  readonly refusal: MergeRefusal
  /** The record that stands in the way. */
  readonly record?: RecordAddress
  /**
   * Empty when a record itself is refused; filled when only the values or the root rule stand in
   * the way, so the links can still be shown.
   */
  readonly links: readonly MergeLink[]
}

export type MergePlan =
  | RefusedMerge
  | {
      readonly ok: true
      readonly links: readonly MergeLink[]
      /** Every scope that changes, whole: that of the survivor first. */
      readonly writes: readonly ScopeAnalysis[]
      readonly survivor: Observation | Cause
      /** How many comments went along. */
      readonly comments: number
    }

/** The scopes that must be read before a merge can be planned. */
export function scopesForMerge(
  kind: MergeRequest['kind'],
  records: readonly RecordAddress[],
  read: readonly ScopeAnalysis[],
): string[] {
  // A cause whose scope is not in `read` yet adds nothing, so the answer can grow once the scopes
  // of the records were read.
  const explained = records.flatMap(({ scope, id }) => {
    const cause = read.find((each) => each.scope === scope)?.causes.find((each) => each.id === id)
    return cause?.explains.map((link) => targetOf(scope, link).scope) ?? []
  })
  return withScopesAbove(
    records.map(({ scope }) => scope),
    kind === 'cause' ? explained : [],
  )
}

/** Works out what becomes of every scope when some records are one and the same, or why they cannot be. */
export function planMerge(request: MergeRequest): MergePlan {
  const { kind, survivor, date, choices = {} } = request
  const scopes = new Map(request.scopes.map((read) => [read.scope, read]))
  // The map drops repeats, so [a, b, a] becomes [a, b]; otherwise the sightings of a would be
  // added twice and its events written twice.
  const absorbed = [...new Map(request.absorbed.map((each) => [addressKey(each), each])).values()]
  const refused = recordsRefusal(kind, scopes, survivor, absorbed)
  if (refused) return { ok: false, ...refused, links: [] }

  const wasRoot = kind === 'cause' && causeAt(scopes.get(survivor.scope), survivor)?.root === true
  // `??` lets a given false win over `wasRoot`; an observation is never root.
  const isRootAfter = request.kind === 'cause' ? (request.values?.root ?? wasRoot) : false
  const joined: Joined = { kind, survivor, absorbed, scopes, isRootAfter }
  // Worked out before the values are judged, because the refusals below hand the links back too.
  const links = mergeLinks(joined, choices)
  const refusal = valuesRefusal(request, scopes)
  if (refusal) return { ok: false, refusal, links }
  // The root rule matters only when the mark changes; a survivor that stays as it was is not held
  // to it.
  const rootRefusal = isRootAfter === wasRoot ? undefined : survivorRootRefusal(joined)
  if (rootRefusal) return { ok: false, refusal: rootRefusal, record: survivor, links }

  const work = analysisWork(request.scopes)
  if (request.kind === 'observation') foldObservations(work, joined, date, request.values)
  else foldCauses(work, joined, date, request.values)
  moveLinks(work, links, choices)
  // The callback does more than count: each call also carries what was said of one absorbed record
  // over to the survivor within `work`.
  const comments = absorbed.reduce((count, from) => count + carrySaid(work, kind, from, survivor), 0)

  const written = recordAt(kind, work.at(survivor.scope), survivor)
  // `recordsRefusal` has already turned away a missing survivor, so this guards the type and not
  // an expected case.
  if (!written) throw new Error('a survivor that was found is still there')
  return { ok: true, links, writes: work.changed([survivor.scope]), survivor: written, comments }
}

const causeAt = (read: ScopeAnalysis | undefined, { id }: RecordAddress) =>
  read?.causes.find((cause) => cause.id === id)

function recordAt(kind: MergeRequest['kind'], read: ScopeAnalysis | undefined, address: RecordAddress) {
  return kind === 'observation' ? observationAt(read, address.id) : causeAt(read, address)
}

type Stands = Pick<RefusedMerge, 'refusal' | 'record'>

function recordsRefusal(
  kind: MergeRequest['kind'],
  scopes: Joined['scopes'],
  survivor: RecordAddress,
  absorbed: readonly RecordAddress[],
): Stands | undefined {
  if (absorbed.length === 0) return { refusal: 'nothing' }
  if (absorbed.some((each) => sameAddress(each, survivor))) {
    return { refusal: 'survivorAbsorbed', record: survivor }
  }
  // The survivor is checked first, and the first record with a refusal is the one reported.
  for (const record of [survivor, ...absorbed]) {
    const refusal = recordRefusal(kind, scopes, record)
    if (refusal) return { refusal, record }
  }
  return kind === 'observation' ? toneRefusal(scopes, survivor, absorbed) : undefined
}

function recordRefusal(
  kind: MergeRequest['kind'],
  scopes: Joined['scopes'],
  address: RecordAddress,
): 'missing' | 'merged' | 'archived' | undefined {
  const read = scopes.get(address.scope)
  const observation = kind === 'observation' ? observationAt(read, address.id) : undefined
  const record = observation ?? (kind === 'cause' ? causeAt(read, address) : undefined)
  // Of an observation that moved away only the tombstone is here; whatever is merged into it would be lost.
  if (!record || (observation && isMoved(observation))) return 'missing'
  // Either side may tell of an earlier merge: the record's own history, or a record elsewhere that
  // says it took this one in.
  if (
    mergedInto<ObservationEvent | CauseEvent>(record.history) ||
    isAbsorbedElsewhere(scopes.values(), address, kind)
  ) {
    return 'merged'
  }
  return observation && isArchived(observation) ? 'archived' : undefined
}

function toneRefusal(
  scopes: Joined['scopes'],
  survivor: RecordAddress,
  absorbed: readonly RecordAddress[],
): Stands | undefined {
  const observations = [survivor, ...absorbed].flatMap((record) => {
    const observation = observationAt(scopes.get(record.scope), record.id)
    return observation ? [{ record, observation }] : []
  })
  // The first tone that is not neutral is the measure for all records; if all are neutral there is
  // none, and nothing clashes.
  const tone = observations.map(({ observation }) => toneOf(observation)).find((each) => each !== 'neutral')
  const clashing = tone && observations.find(({ observation }) => !tonesMerge(observation, { tone }))
  return clashing && { refusal: 'mixedTone', record: clashing.record }
}

function valuesRefusal(
  request: MergeRequest,
  scopes: Joined['scopes'],
): 'notADay' | 'unverified' | undefined {
  if (request.kind === 'observation') {
    const date = request.values?.date
    return date === undefined || isDay(date) ? undefined : 'notADay'
  }
  const survivor = causeAt(scopes.get(request.survivor.scope), request.survivor)
  // Evidence is asked for only when the merge itself makes the cause verified; one that was
  // verified before passes.
  if (request.values?.state !== 'verified' || survivor?.state === 'verified') return undefined
  // The settled body is judged, or else the survivor's own; the bodies of absorbed causes do not
  // count.
  return causeEvidence(request.values.body ?? survivor?.body ?? '').complete ? undefined : 'unverified'
}

function survivorRootRefusal({ survivor, absorbed, scopes, isRootAfter }: Joined) {
  // Called only when the mark changes, so here the survivor is losing it, which solutions in its
  // own scope that address it forbid.
  if (!isRootAfter) {
    const solutions = scopes.get(survivor.scope)?.solutions ?? []
    return addressing(solutions, survivor.id).length > 0 ? 'command.rootAddressed' : undefined
  }
  // A cause that is explained by another cannot become root. Absorbed causes are left out, as they
  // become the survivor themselves.
  const isExplained = [...scopes.values()].some(({ scope, causes }) =>
    explainedBy(causes, survivor.id, scope === survivor.scope ? undefined : survivor.scope).some(
      ({ id }) => !absorbed.some((each) => sameAddress(each, { scope, id })),
    ),
  )
  return isExplained ? 'command.rootExplained' : undefined
}

/** Names a record in the history of one that lives in the scope `from`. */
function namedFrom(from: string, { scope, id }: RecordAddress) {
  // The scope is named only when it differs: from 'sales', the record 'late' in 'sales' gives just
  // its id, while one in 'it' gives id and scope.
  return { id, ...(scope !== from && { scope }) }
}

function foldObservations(
  work: AnalysisWork,
  { survivor, absorbed }: Joined,
  date: string,
  values: MergedObservation = {},
): void {
  // Read before anything changes, so the counts and elements are those from before the merge.
  const taken = absorbed.flatMap((address) => {
    const observation = observationAt(work.at(address.scope), address.id)
    return observation ? [{ address, observation }] : []
  })
  changeObservation(work, survivor, (held) => {
    const records = [held, ...taken.map(({ observation }) => observation)]
    // Sightings add up: a survivor seen 3 times that takes in records seen 2 and 1 times ends at
    // 6, and each 'absorbed' event keeps the share of its record.
    const folded: Observation = {
      ...held,
      seen: records.reduce((count, { seen }) => count + seen, 0),
      history: [
        ...held.history,
        ...taken.map(({ address, observation }) => ({
          date,
          kind: 'absorbed' as const,
          ...namedFrom(survivor.scope, address),
          seen: observation.seen,
        })),
      ],
    }
    // An empty list that was given counts as settled; only when none was given are the elements of
    // the survivor and the absorbed gathered, in that order.
    const about = values.about ?? records.flatMap((record) => record.about ?? [])
    return updateObservation([folded], held.id, { ...given(values), about })[0] ?? folded
  })
  for (const address of absorbed) {
    const event = { date, kind: 'merged' as const, ...namedFrom(address.scope, survivor) }
    // Only the event is added. `mergedInto` reads this history, so a later merge refuses the
    // record.
    changeObservation(work, address, (held) => ({ ...held, history: [...held.history, event] }))
  }
}

function foldCauses(
  work: AnalysisWork,
  { survivor, absorbed, isRootAfter }: Joined,
  date: string,
  values: MergedCause = {},
): void {
  const withEvents = (held: Cause, events: readonly CauseEvent[]): Cause => ({
    ...held,
    history: [...(held.history ?? []), ...events],
  })
  const isAbsorbed = (address: RecordAddress) => absorbed.some((each) => sameAddress(each, address))
  // `root` is taken out here and put back below only when it holds, so a cause that is not root
  // has no such field instead of a false one.
  changeCause(work, survivor, ({ root: _root, ...held }) => ({
    ...withEvents(
      held,
      absorbed.map((address) => ({ date, kind: 'absorbed', ...namedFrom(survivor.scope, address) })),
    ),
    title: titleOr(values.title, held),
    state: values.state ?? held.state,
    body: values.body ?? held.body,
    // What it took in is itself by now, and nothing explains itself.
    explains: held.explains.filter((link) => !isAbsorbed(targetOf(survivor.scope, link))),
    ...(isRootAfter && { root: true }),
  }))
  // The absorbed causes keep their text and state; this loop only adds the event that names the
  // survivor.
  for (const address of absorbed) {
    const event = { date, kind: 'merged' as const, ...namedFrom(address.scope, survivor) }
    changeCause(work, address, (held) => withEvents(held, [event]))
  }
}

function changeCause(work: AnalysisWork, { scope, id }: RecordAddress, change: (held: Cause) => Cause): void {
  // Starts from the causes as `work` holds them now, so changes made by earlier steps are kept.
  work.put(scope, { causes: changedRecord(work.at(scope)?.causes ?? [], id, change) })
}
