import type { Relation } from '../kinds/relation.ts'
import { dayBefore, isDay } from '../kinds/storedDays.ts'

/** The lines that refine an interface, by its id. */
type Landings = ReadonlyMap<string, readonly Relation[]>

export type End = 'source' | 'target'

/** An interface of something that goes or changes, with something that stays. */
export interface MovingInterface {
  readonly from: Relation
  /** The end that the plan retires or changes. */
  readonly fromElementId: string
  readonly counterpartId: string
}

export function endAt({ sourceId, targetId }: Relation, id: string): End | undefined {
  if (sourceId === id) return 'source'
  return targetId === id ? 'target' : undefined
}

export function idAt({ sourceId, targetId }: Relation, end: End): string {
  return end === 'source' ? sourceId : targetId
}

export function otherEnd(end: End): End {
  return end === 'source' ? 'target' : 'source'
}

/** The fields that lead a line's end elsewhere. */
export function endsAt(end: End, id: string): Partial<Pick<Relation, 'sourceId' | 'targetId'>> {
  return end === 'source' ? { sourceId: id } : { targetId: id }
}

/** Whether a line is an old interface again, at something that arrives. */
function isTwin(
  old: Relation,
  leavingId: string,
  candidate: Relation,
  arrivingId: string,
  spoken: (line: Relation) => readonly string[],
): boolean {
  const end = endAt(old, leavingId)
  if (!end || idAt(candidate, end) !== arrivingId) return false
  if (idAt(candidate, otherEnd(end)) !== idAt(old, otherEnd(end))) return false
  if (Boolean(old.isBidirectional) !== Boolean(candidate.isBidirectional)) return false
  return spoken(old).some((protocol) => spoken(candidate).includes(protocol))
}

/**
 * What an interface may be known by: its protocol, "" where that is open. With landings the protocol stands on these; a
 * twin without any has it as one text, and had none in earlier plans.
 */
function protocolsIn(landings: Landings): (line: Relation) => readonly string[] {
  return (line) => {
    const landed = landings.get(line.id)
    const own = line.protocol ?? ''
    if (!landed) return [own]
    const spoken = [...new Set(landed.flatMap(({ protocol }) => protocol || []))]
    return ['', own, ...spoken, spoken.join(', ')]
  }
}

/** The twin of each old interface, by its id. One that takes over the day after comes before any other. */
export function pairTwins(
  moving: readonly MovingInterface[],
  /** The interfaces of what arrives. */
  candidates: readonly Relation[],
  arriving: readonly string[],
  landings: Landings,
): ReadonlyMap<string, Relation> {
  const spoken = protocolsIn(landings)
  const twins = new Map<string, Relation>()
  const claimed = new Set<Relation>()
  const pair = (suits: (old: Relation, candidate: Relation) => boolean) => {
    for (const { from, fromElementId } of moving) {
      if (twins.has(from.id)) continue
      const twin = candidates.find(
        (candidate) =>
          candidate.id !== from.id &&
          !claimed.has(candidate) &&
          suits(from, candidate) &&
          arriving.some((id) => isTwin(from, fromElementId, candidate, id, spoken)),
      )
      if (!twin) continue
      twins.set(from.id, twin)
      claimed.add(twin)
    }
  }
  // Between two applications there may be several, which only their words tell apart.
  pair((old, candidate) => takesOver(old, candidate) && saysTheSame(old, candidate))
  pair(takesOver)
  pair(saysTheSame)
  pair(() => true)
  return twins
}

function saysTheSame({ label = '' }: Relation, candidate: Relation): boolean {
  return label === (candidate.label ?? '')
}

/** Whether one line begins on the day after the other ends. */
export function takesOver({ validUntil }: Relation, { validFrom }: Relation): boolean {
  return isDay(validFrom) && validUntil === dayBefore(validFrom)
}
