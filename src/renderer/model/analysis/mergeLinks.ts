import type { Cause, CauseStrength } from '../kinds/cause.ts'
import { isScopeBelow, isWithinScope } from '../kinds/scopePaths.ts'
import { grouped } from '../lists/grouped.ts'
import {
  addressKey,
  type AnalysisWork,
  type RecordAddress,
  sameAddress,
  type ScopeAnalysis,
  targetOf,
} from './analysisWork.ts'
import { strongest } from './causeLinks.ts'
import { isCauseMerged, isRootCause } from './causes.ts'
import { changedRecord } from './changedRecord.ts'

type MergeLinkRefusal =
  | 'solutionElsewhere'
  | 'notRoot'
  | 'self'
  | 'unknown'
  | 'observationBelow'
  | 'observationElsewhere'
  | 'merged'
  | 'root'
  | 'loop'
  | 'upward'
  | 'sideways'

/** A link that a merge touches, as it stands and as it would land. */
export interface MergeLink {
  readonly key: string
  /** A cause explains a record, or a solution addresses a cause. */
  readonly kind: 'explains' | 'addresses'
  readonly holder: RecordAddress
  readonly target: RecordAddress
  readonly targetKind: 'observation' | 'cause' | 'unknown'
  readonly strength: CauseStrength
  readonly into: { readonly holder: RecordAddress; readonly target: RecordAddress }
  /** Why it stays where it is, as history. */
  readonly refusal?: MergeLinkRefusal
  /** Whether several links land at one place, counting one that stands there already. */
  readonly both: boolean
  /** The strongest of those. */
  readonly offered: CauseStrength
  readonly moves: boolean
}

type Row = Omit<MergeLink, 'refusal' | 'both' | 'offered' | 'moves'>

/** What a person settled for each link, by its key. */
export interface MergeChoices {
  readonly [link: string]: { readonly move?: boolean; readonly strength?: CauseStrength }
}

/** The records that become one, over the scopes that were read. */
export interface Joined {
  readonly kind: 'observation' | 'cause'
  readonly survivor: RecordAddress
  readonly absorbed: readonly RecordAddress[]
  readonly scopes: ReadonlyMap<string, ScopeAnalysis>
  /** Whether the survivor will be a root cause. */
  readonly isRootAfter: boolean
}

export function mergeLinks(joined: Joined, choices: MergeChoices): MergeLink[] {
  const rows = rowsOf(joined)
  const landings = byLanding(rows)
  const closesLoop = loopsAmong(joined, rows)
  return rows.map((row) => {
    const together = landings.get(landingKey(row)) ?? []
    const held = heldStrength(joined.scopes.get(row.into.holder.scope), row)
    const refusal = refusalOf(joined, row, closesLoop)
    return {
      ...row,
      ...(refusal && { refusal }),
      both: together.length > 1 || held !== undefined,
      offered: strongest([...together.map(({ strength }) => strength), ...(held ? [held] : [])]),
      moves: !refusal && choices[row.key]?.move !== false,
    }
  })
}

function rowsOf({ kind, survivor, absorbed, scopes }: Joined): Row[] {
  const goes = (address: RecordAddress) => absorbed.some((each) => sameAddress(each, address))
  const after = (address: RecordAddress) => (goes(address) ? survivor : address)
  const explains = [...scopes.values()].flatMap(({ scope, causes }) =>
    causes.flatMap((cause) => {
      const holder = { scope, id: cause.id }
      const isAbsorbed = kind === 'cause' && goes(holder)
      if (isCauseMerged(cause) && !isAbsorbed) return []
      return cause.explains.flatMap((link): Row[] => {
        const target = targetOf(scope, link)
        if (!isAbsorbed && !goes(target)) return []
        const into = { holder: isAbsorbed ? survivor : holder, target: after(target) }
        const targetKind = kindOf(scopes, target)
        return [{ ...rowOf('explains', holder, target), targetKind, strength: link.strength, into }]
      })
    }),
  )
  if (kind === 'observation') return explains

  const addresses = [...scopes.values()].flatMap(({ scope, solutions }) =>
    solutions.flatMap((solution) =>
      solution.addresses.flatMap(({ id, strength }): Row[] => {
        const holder = { scope, id: solution.id }
        const target = { scope, id }
        if (!goes(target)) return []
        const into = { holder, target: survivor }
        return [{ ...rowOf('addresses', holder, target), targetKind: 'cause', strength, into }]
      }),
    ),
  )
  return [...explains, ...addresses]
}

function rowOf<K extends Row['kind']>(kind: K, holder: RecordAddress, target: RecordAddress) {
  return { key: `${kind}:${addressKey(holder)}>${addressKey(target)}`, kind, holder, target }
}

function kindOf(scopes: Joined['scopes'], { scope, id }: RecordAddress): Row['targetKind'] {
  const read = scopes.get(scope)
  if (read?.observations.some((observation) => observation.id === id)) return 'observation'
  return read?.causes.some((cause) => cause.id === id) ? 'cause' : 'unknown'
}

function landingKey({ kind, into }: Pick<Row, 'kind' | 'into'>): string {
  return rowOf(kind, into.holder, into.target).key
}

/** The links that land on one holder and one target together. */
const byLanding = <R extends Row>(rows: readonly R[]) => grouped(rows, (row) => [landingKey(row)])

/** The strength of the link that stands already where this one would land. */
function heldStrength(read: ScopeAnalysis | undefined, { kind, into }: Row): CauseStrength | undefined {
  const { scope, id } = into.holder
  const links =
    kind === 'explains'
      ? read?.causes.find((cause) => cause.id === id)?.explains
      : read?.solutions.find((solution) => solution.id === id)?.addresses
  return links?.find((link) => sameAddress(targetOf(scope, link), into.target))?.strength
}

function refusalOf(
  { survivor, scopes, isRootAfter }: Joined,
  { kind, into: { holder, target }, targetKind }: Row,
  closesLoop: (holder: RecordAddress, target: RecordAddress) => boolean,
): MergeLinkRefusal | undefined {
  if (kind === 'addresses') {
    if (holder.scope !== survivor.scope) return 'solutionElsewhere'
    return isRootAfter ? undefined : 'notRoot'
  }
  if (sameAddress(holder, target)) return 'self'
  if (targetKind === 'unknown') return 'unknown'

  const isHere = target.scope === holder.scope
  const isBelow = isScopeBelow(target.scope, holder.scope)
  if (targetKind === 'observation') {
    if (isHere) return undefined
    return isBelow ? 'observationBelow' : 'observationElsewhere'
  }
  const isSurvivor = sameAddress(target, survivor)
  const cause = scopes.get(target.scope)?.causes.find(({ id }) => id === target.id)
  if (!isSurvivor && cause && isCauseMerged(cause)) return 'merged'
  if (isSurvivor ? isRootAfter : cause && isRootCause(cause)) return 'root'
  if (isHere) return closesLoop(holder, target) ? 'loop' : undefined
  if (isBelow) return undefined
  return isWithinScope(holder.scope, target.scope) ? 'upward' : 'sideways'
}

/** Answers whether a link would close a loop within its scope, once the records are one and every link has landed. */
function loopsAmong({ survivor, absorbed, scopes }: Joined, rows: readonly Row[]) {
  const after = (address: RecordAddress) =>
    absorbed.some((each) => sameAddress(each, address)) ? survivor : address
  const explaining = (cause: Cause) => (isCauseMerged(cause) ? [] : cause.explains)
  const standing = [...scopes.values()].flatMap(({ scope, causes }) =>
    causes.flatMap((cause) =>
      explaining(cause).map((link) => ({
        holder: after({ scope, id: cause.id }),
        target: after(targetOf(scope, link)),
      })),
    ),
  )
  const landing = rows.flatMap(({ kind, into }) => (kind === 'explains' ? [into] : []))
  const within = [...standing, ...landing].filter(
    ({ holder, target }) => holder.scope === target.scope && !sameAddress(holder, target),
  )
  const links = grouped(within, ({ holder }) => [addressKey(holder)])

  return (holder: RecordAddress, target: RecordAddress): boolean => {
    const met = new Set([addressKey(target)])
    for (const key of met) for (const next of links.get(key) ?? []) met.add(addressKey(next.target))
    return met.has(addressKey(holder))
  }
}

/** Lets every link that moves land once; the others stay on the absorbed records. */
export function moveLinks(work: AnalysisWork, links: readonly MergeLink[], choices: MergeChoices): void {
  const moving = links.filter(({ moves }) => moves)
  const arrivals = [...byLanding(moving).values()].flatMap((group): Arrival[] => {
    const [first] = group
    const chosen = group.flatMap(({ key }) => choices[key]?.strength ?? [])
    const held = heldStrength(work.at(first.into.holder.scope), first)
    const offered = [...group.map(({ strength }) => strength), ...(held ? [held] : [])]
    return [{ kind: first.kind, ...first.into, strength: strongest(chosen.length > 0 ? chosen : offered) }]
  })

  const touched = [...moving, ...arrivals].map(({ kind, holder }) => ({ kind, holder }))
  const holders = new Map(touched.map((each) => [`${each.kind}:${addressKey(each.holder)}`, each]))
  for (const { kind, holder } of holders.values()) {
    const at = work.at(holder.scope)
    if (!at) continue
    const ofHolder = (each: Pick<Row, 'kind' | 'holder'>) =>
      each.kind === kind && sameAddress(each.holder, holder)
    const relink = relinking(holder, moving.filter(ofHolder), arrivals.filter(ofHolder))
    if (kind === 'explains') {
      const relinked = (cause: Cause) => ({ ...cause, explains: relink(cause.explains) })
      work.put(holder.scope, { causes: changedRecord(at.causes, holder.id, relinked) })
    } else {
      const solutions = changedRecord(at.solutions, holder.id, (solution) => ({
        ...solution,
        addresses: relink(solution.addresses),
      }))
      work.put(holder.scope, { solutions })
    }
  }
}

interface Arrival {
  readonly kind: Row['kind']
  readonly holder: RecordAddress
  readonly target: RecordAddress
  readonly strength: CauseStrength
}

interface Link {
  readonly id: string
  readonly scope?: string
  readonly strength: CauseStrength
}

/** Rewrites the links of one holder in their own order, given those that leave and those that arrive. */
function relinking(holder: RecordAddress, leaving: readonly Row[], arrivals: readonly Arrival[]) {
  const linkOf = ({ target: { scope, id }, strength }: Arrival): Link => ({
    id,
    ...(scope !== holder.scope && { scope }),
    strength,
  })
  return (links: readonly Link[]): Link[] => {
    const placed = new Set<Arrival>()
    const kept = links.flatMap((link) => {
      const target = targetOf(holder.scope, link)
      const row = leaving.find((each) => sameAddress(each.target, target))
      if (row && !sameAddress(row.into.holder, holder)) return []

      const lands = row ? row.into.target : target
      const arrival = arrivals.find((each) => sameAddress(each.target, lands))
      if (!arrival) return [link]
      if (placed.has(arrival)) return []
      placed.add(arrival)
      return [linkOf(arrival)]
    })
    return [...kept, ...arrivals.filter((arrival) => !placed.has(arrival)).map(linkOf)]
  }
}
