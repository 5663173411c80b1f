import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Cause } from '../kinds/cause.ts'
import type {
  Observation,
  ObservationEvent,
  ObservationImpact,
  ObservationTone,
  Recorder,
} from '../kinds/observation.ts'
import { personRefOf } from '../kinds/personReference.ts'
import { bodyOr, observationTemplate } from './bodySections.ts'
import { relink, withoutLinksTo } from './causeLinks.ts'
import { changedRecord, titleOr } from './changedRecord.ts'
import { absorbedBy, isBright, isLiveObservation } from './observationStates.ts'

/** What a scope has seen, and why it happens. */
export interface Analysis {
  readonly observations: readonly Observation[]
  readonly causes: readonly Cause[]
}

interface SaidObservation {
  readonly title?: string
  readonly date?: string
  readonly where?: string | undefined
  readonly about?: readonly string[] | undefined
  /** A person as a form or an agent says one; a blank one means nobody. */
  readonly by?: unknown
  readonly impact?: ObservationImpact
  readonly tone?: ObservationTone | undefined
  readonly bright?: boolean | undefined
  readonly body?: string
}

export interface NewObservation extends SaidObservation {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly date: string
  /** From the session of whoever records it, never from what somebody says. */
  readonly recordedBy?: Recorder | undefined
  readonly t: Translate
}

export function newObservation(said: NewObservation): Observation {
  const { id, number, title, date, impact = 'minor', recordedBy, body, t } = said
  return given({
    id,
    number,
    title: title.trim(),
    date,
    where: said.where?.trim() || undefined,
    about: distinctIds(said.about),
    by: personRefOf(said.by),
    impact,
    tone: storedTone(said.tone ?? (said.bright ? 'bright' : 'neutral')),
    recordedBy,
    seen: 1,
    body: bodyOr(body, observationTemplate(t)),
    history: [{ date, kind: 'recorded' }],
  }) as Observation
}

export function updateObservation(
  list: readonly Observation[],
  id: string,
  patch: SaidObservation,
): readonly Observation[] {
  const { tone: saidTone, bright, ...said } = patch
  const tone = saidTone ?? (bright === undefined ? undefined : bright ? 'bright' : 'problem')
  return changedRecord(
    list,
    id,
    (held) =>
      given({
        ...held,
        ...said,
        title: titleOr(said.title, held),
        ...('where' in said && { where: said.where?.trim() || undefined }),
        ...('about' in said && { about: distinctIds(said.about) }),
        ...('by' in said && { by: personRefOf(said.by) }),
        ...(tone && { bright: undefined, tone: storedTone(tone) }),
      }) as Observation,
  )
}

/** Takes an observation out of the analysis, or back into it. */
export function setArchived(
  list: readonly Observation[],
  id: string,
  archived: boolean,
  date: string,
  note?: string,
): readonly Observation[] {
  return setFlag(list, id, 'archived', archived, eventOf(date, archived ? 'archived' : 'restored', note))
}

/** Says of an observation that it wants no cause, or that it does. */
export function setNoted(
  list: readonly Observation[],
  id: string,
  noted: boolean,
  date: string,
  note?: string,
): readonly Observation[] {
  return setFlag(list, id, 'noted', noted, eventOf(date, noted ? 'noted' : 'unnoted', note))
}

function setFlag(
  list: readonly Observation[],
  id: string,
  field: 'archived' | 'noted',
  value: boolean,
  event: ObservationEvent,
): readonly Observation[] {
  return changedRecord(list, id, (held) => {
    if ((held[field] === true) === value) return held
    const { [field]: _flag, ...rest } = held
    return { ...rest, ...(value && { [field]: true }), history: [...held.history, event] }
  })
}

export function seenAgain(
  list: readonly Observation[],
  id: string,
  date: string,
  note?: string,
): readonly Observation[] {
  return changedRecord(list, id, (held) => ({
    ...held,
    seen: held.seen + 1,
    history: [...held.history, eventOf(date, 'seen', note)],
  }))
}

/** Takes an observation of a scope below into one of this scope; the scope below is not written. */
export function absorbFromBelow(
  analysis: Analysis,
  from: { readonly scope: string; readonly observation: Observation },
  into: string,
  date: string,
): Analysis {
  const { scope, observation } = from
  const survivor = analysis.observations.find(({ id }) => id === into)
  if (!survivor || !isLiveObservation(survivor) || !isLiveObservation(observation)) return analysis
  if (isBright(survivor) !== isBright(observation)) return analysis
  if (absorbedBy(analysis.observations, observation.id, scope)) return analysis

  const about = distinctIds([...(survivor.about ?? []), ...(observation.about ?? [])])
  const event: ObservationEvent = {
    date,
    kind: 'absorbed',
    id: observation.id,
    scope,
    seen: observation.seen,
  }
  const observations = changedRecord(analysis.observations, into, (held) => ({
    ...held,
    ...(about && { about }),
    seen: held.seen + observation.seen,
    history: [...held.history, event],
  }))
  return { observations, causes: relink(analysis.causes, { id: observation.id, scope }, into) }
}

export function removeObservation({ observations, causes }: Analysis, id: string): Analysis {
  return {
    observations: observations.filter((observation) => observation.id !== id),
    causes: withoutLinksTo(causes, id),
  }
}

/** Trimmed, each once; nothing for an empty list. */
export function distinctIds(ids: readonly string[] = []): readonly string[] | undefined {
  const distinct = [...new Set(ids.map((id) => id.trim()).filter((id) => id !== ''))]
  return distinct.length > 0 ? distinct : undefined
}

function storedTone(tone: ObservationTone): Observation['tone'] {
  return tone === 'neutral' ? undefined : tone
}

function eventOf(date: string, kind: ObservationEvent['kind'], note = ''): ObservationEvent {
  return { date, kind, ...(note.trim() !== '' && { note: note.trim() }) }
}
