import { CAUSE_STRENGTHS } from '#shared/vocabulary.ts'

import { type Cause, type CauseLink, type CauseStrength } from '../kinds/cause.ts'
import type { Observation } from '../kinds/observation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isScopeBelow, isWithinScope } from '../kinds/scopePaths.ts'
import { isCauseMerged, isRootCause } from './causes.ts'
import { changedRecord, changedRecords } from './changedRecord.ts'

/** What a link names: a record of the cause's own scope, or a cause of a scope below. */
export interface LinkTarget {
  readonly id: string
  readonly scope?: string | undefined
}

/** What was read around the causes, without which no link leads into another scope. */
export interface LinkContext {
  readonly here: string
  readonly below: readonly {
    readonly scope: string
    readonly observations: readonly Observation[]
    readonly causes: readonly Cause[]
  }[]
}

type BelowRefusal = 'unknown' | 'upward' | 'sideways' | 'observationBelow' | 'merged' | 'root'
export type LinkRefusal = BelowRefusal | 'self' | 'loop'

function isLinkTo(link: LinkTarget, { id, scope }: LinkTarget): boolean {
  return link.id === id && link.scope === scope
}

export function strongest(strengths: readonly CauseStrength[]): CauseStrength {
  return CAUSE_STRENGTHS.find((strength) => strengths.includes(strength)) ?? 'normal'
}

/** The causes that explain a record, which lies in the scope given when that is another scope. */
export function explainedBy(causes: readonly Cause[], id: string, scope?: string): Cause[] {
  return causes.filter(
    (cause) =>
      !isCauseMerged(cause) &&
      (cause.id !== id || scope !== undefined) &&
      cause.explains.some((link) => isLinkTo(link, { id, scope })),
  )
}

/** Why a cause may not explain a record; the cause has no id while it is still being written. */
export function linkRefusal(
  causes: readonly Cause[],
  causeId: string | undefined,
  link: LinkTarget,
  context?: LinkContext,
): LinkRefusal | undefined {
  const cause = causes.find(({ id }) => id === causeId)
  if (cause?.explains.some((held) => isLinkTo(held, link))) return undefined
  if (cause && isCauseMerged(cause)) return 'merged'
  if (link.scope !== undefined) return belowRefusal({ id: link.id, scope: link.scope }, context)
  if (link.id === causeId) return 'self'

  const target = causes.find(({ id }) => id === link.id)
  if (!target) return undefined
  if (isCauseMerged(target)) return 'merged'
  if (isRootCause(target)) return 'root'
  return causeId !== undefined && reaches(causes, target.id, causeId) ? 'loop' : undefined
}

/** Links between scopes point down only, so that they never close a loop. */
function belowRefusal(
  { id, scope }: { readonly id: string; readonly scope: string },
  context?: LinkContext,
): BelowRefusal | undefined {
  if (!context) return 'unknown'
  if (isWithinScope(context.here, scope)) return 'upward'
  if (!isScopeBelow(scope, context.here)) return 'sideways'

  const below = context.below.find((read) => read.scope === scope)
  if (below?.observations.some((observation) => observation.id === id)) return 'observationBelow'
  const target = below?.causes.find((cause) => cause.id === id)
  if (!target) return 'unknown'
  if (isCauseMerged(target)) return 'merged'
  return isRootCause(target) ? 'root' : undefined
}

/** Whether the links within a scope lead from one record to the other. */
function reaches(causes: readonly Cause[], start: string, target: string): boolean {
  const byId = recordsById(causes)
  const met = new Set([start])
  for (const id of met) {
    if (id === target) return true
    for (const link of byId.get(id)?.explains ?? []) if (link.scope === undefined) met.add(link.id)
  }
  return false
}

/** The cause comes to explain the record; where it does already, only the strength changes. */
export function linkCause(
  causes: readonly Cause[],
  causeId: string,
  { id, scope, strength }: LinkTarget & { readonly strength: CauseStrength },
  context?: LinkContext,
): readonly Cause[] {
  if (linkRefusal(causes, causeId, { id, scope }, context)) return causes

  const link: CauseLink = { id, ...(scope !== undefined && { scope }), strength }
  return changedRecord(causes, causeId, (cause) => {
    const at = cause.explains.findIndex((held) => isLinkTo(held, link))
    return { ...cause, explains: at < 0 ? [...cause.explains, link] : cause.explains.with(at, link) }
  })
}

export function unlinkCause(
  causes: readonly Cause[],
  causeId: string,
  id: string,
  scope?: string,
): readonly Cause[] {
  return changedRecord(causes, causeId, (cause) => withoutLink(cause, { id, scope }))
}

/** The causes without their links to a record of their own scope. */
export function withoutLinksTo(causes: readonly Cause[], id: string): readonly Cause[] {
  return changedRecords(causes, (cause) => withoutLink(cause, { id }))
}

function withoutLink(cause: Cause, target: LinkTarget): Cause {
  const explains = cause.explains.filter((link) => !isLinkTo(link, target))
  return explains.length === cause.explains.length ? cause : { ...cause, explains }
}

/** Lets every link to a record lead to another one of the causes' own scope; of two that meet the stronger counts. */
export function relink(causes: readonly Cause[], from: LinkTarget, to: string): readonly Cause[] {
  return changedRecords(causes, (cause) => {
    const meets = cause.explains.filter((link) => isLinkTo(link, from) || isLinkTo(link, { id: to }))
    if (!meets.some((link) => isLinkTo(link, from))) return cause

    const link: CauseLink = { id: to, strength: strongest(meets.map(({ strength }) => strength)) }
    return {
      ...cause,
      explains: cause.explains.flatMap((held) => {
        if (!meets.includes(held)) return [held]
        return held === meets[0] ? [link] : []
      }),
    }
  })
}

/** The analysis without a cause. Solutions that address it are told by `forgetCause`. */
export function removeCause<A extends { readonly causes: readonly Cause[] }>(analysis: A, id: string): A {
  const causes = analysis.causes.filter((cause) => cause.id !== id)
  return { ...analysis, causes: withoutLinksTo(causes, id) }
}

/** By id, how many causes deep each stands above what was seen: 1 when it explains no other cause of its scope. */
export function causeDepths(causes: readonly Cause[]): ReadonlyMap<string, number> {
  const byId = recordsById(causes)
  const depths = new Map<string, number>()
  const met = new Set<string>()
  for (const start of causes) {
    if (met.has(start.id)) continue
    // A walk with a path of its own, since a chain may be longer than calls can nest.
    const path = [start]
    met.add(start.id)
    for (let at = path.at(-1); at; at = path.at(-1)) {
      const below = at.explains.flatMap(({ id, scope }) => (scope === undefined ? (byId.get(id) ?? []) : []))
      const next = below.find(({ id }) => !met.has(id))
      if (next) {
        path.push(next)
        met.add(next.id)
        continue
      }
      // A cause that is still on the path closes a loop, and counts as explaining no other.
      const deepest = below.reduce((depth, { id }) => Math.max(depth, depths.get(id) ?? 1), 0)
      depths.set(at.id, deepest + 1)
      path.pop()
    }
  }
  return depths
}
