import { byId } from '#shared/order.ts'

import { carryThread } from '../comments/carryThread.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Comment } from '../kinds/comment.ts'
import type { Observation } from '../kinds/observation.ts'
import { ancestorScopes } from '../kinds/scopePaths.ts'
import { carryCitations } from '../principles/carryCitations.ts'
import { changedRecord } from './changedRecord.ts'
import type { Analysis } from './observations.ts'
import { hasAbsorbed } from './observationStates.ts'
import type { SolutionWork } from './solutions.ts'

/** A record of the analysis, wherever it is kept; the empty scope is the organisation. */
export interface RecordAddress {
  readonly scope: string
  readonly id: string
}

/** The analysis of one scope. Comments and citations are there only when they were read. */
export interface ScopeAnalysis extends Analysis, SolutionWork {
  readonly scope: string
  readonly comments?: readonly Comment[]
  readonly citations?: readonly Citation[]
}

export function sameAddress(one: RecordAddress, other: RecordAddress): boolean {
  return one.scope === other.scope && one.id === other.id
}

/** One text for each address. It stands inside the keys of link rows, which end an address by ">". */
export function addressKey({ scope, id }: RecordAddress): string {
  return `${scope}#${id.replaceAll('%', '%25').replaceAll('>', '%3E')}`
}

/** Where a link leads that leaves the scope out when it is the holder's own. */
export function targetOf(
  holder: string,
  link: { readonly id: string; readonly scope?: string },
): RecordAddress {
  return { scope: link.scope ?? holder, id: link.id }
}

/** The scopes with all above them, each once, the organisation first. */
export function withScopesAbove(scopes: readonly string[], more: readonly string[] = []): string[] {
  return [...new Set([...scopes.flatMap((scope) => [scope, ...ancestorScopes(scope)]), ...more])].toSorted(
    byId,
  )
}

/** Whether another scope took the record in, which does not write the scope that holds it. */
export function isAbsorbedElsewhere(
  read: Iterable<ScopeAnalysis>,
  { scope, id }: RecordAddress,
  kind: 'observation' | 'cause',
): boolean {
  return [...read].some((other) => {
    if (other.scope === scope) return false
    const records = kind === 'observation' ? other.observations : other.causes
    return records.some(({ history }) => hasAbsorbed(history, id, scope))
  })
}

/** Changes under way over the scopes that were read. */
export interface AnalysisWork {
  /** The scope as it stands by now. */
  at(scope: string): ScopeAnalysis | undefined
  /** Replaces lists of a scope that was read. */
  put(scope: string, lists: Partial<Omit<ScopeAnalysis, 'scope'>>): void
  /** The scopes that differ from what was read: the named ones first, the others by path. */
  changed(first: readonly string[]): ScopeAnalysis[]
}

export function analysisWork(read: readonly ScopeAnalysis[]): AnalysisWork {
  const before = new Map(read.map((scope) => [scope.scope, scope]))
  const now = new Map(before)
  const hasChanged = (scope: ScopeAnalysis) => {
    const was = before.get(scope.scope)
    return LISTS.some((list) => !sameRows(was?.[list], scope[list]))
  }
  return {
    at: (scope) => now.get(scope),
    put(scope, lists) {
      const held = now.get(scope)
      if (held) now.set(scope, { ...held, ...lists })
    },
    changed(first) {
      const rest = [...now.keys()].filter((scope) => !first.includes(scope)).toSorted(byId)
      return [...first, ...rest].flatMap((scope) => now.get(scope) ?? []).filter(hasChanged)
    },
  }
}

export function observationAt(read: ScopeAnalysis | undefined, id: string): Observation | undefined {
  return read?.observations.find((observation) => observation.id === id)
}

export function changeObservation(
  work: AnalysisWork,
  { scope, id }: RecordAddress,
  change: (held: Observation) => Observation,
): void {
  const observations = work.at(scope)?.observations
  if (observations) work.put(scope, { observations: changedRecord(observations, id, change) })
}

const LISTS = ['observations', 'causes', 'solutions', 'experiments', 'comments', 'citations'] as const

function sameRows(one: readonly unknown[] = [], other: readonly unknown[] = []): boolean {
  return one.length === other.length && one.every((row, at) => row === other[at])
}

/**
 * Carries what was said about a record to another one, and answers how many comments that were. Nothing is
 * carried of a list that was not read in both scopes.
 */
export function carrySaid(
  work: AnalysisWork,
  kind: 'observation' | 'cause',
  from: RecordAddress,
  to: RecordAddress,
): number {
  const about = { kind, id: from.id }
  const into = { kind, id: to.id }
  const [leaving, arriving] = [work.at(from.scope), work.at(to.scope)]
  if (!leaving || !arriving) return 0

  if (leaving.citations && arriving.citations) {
    const isOneScope = from.scope === to.scope
    const carried = carryCitations(leaving.citations, arriving.citations, about, into, isOneScope)
    if (carried.moved > 0) {
      work.put(from.scope, { citations: carried.from })
      work.put(to.scope, { citations: carried.to })
    }
  }
  if (!leaving.comments || !arriving.comments) return 0
  const thread = carryThread(
    { scope: from.scope, comments: leaving.comments },
    { scope: to.scope, comments: arriving.comments },
    about,
    into,
  )
  work.put(from.scope, { comments: thread.from })
  work.put(to.scope, { comments: thread.to })
  return thread.moved
}
