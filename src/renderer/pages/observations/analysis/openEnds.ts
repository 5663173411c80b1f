import { isCauseMerged, isRootCause } from '#renderer/model/analysis/causes.ts'
import { isArchived, isBright } from '#renderer/model/analysis/observationStates.ts'
import type { CauseAbove } from '#renderer/model/analysis/rootRefusal.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { absorbedKeys, explainedKeys, pictureLinks, reached } from './pictureLinks.ts'
import { pictureKey } from './recordKeys.ts'

/** By record of a scope, the causes of scopes above that explain it. */
export type ExplainedAbove = (scope: string) => ReadonlyMap<string, readonly CauseAbove[]>

const standingAbove = (above: ExplainedAbove | undefined, scope: string) => {
  const explained = above?.(scope)
  return (id: string) => explained?.get(id)?.some(({ cause }) => !isCauseMerged(cause)) ?? false
}

/** The causes of which nobody has said why they are so, nor that they are the root. */
export function openEnds(
  scopes: readonly IndexedAnalysis[],
  here: string,
  above?: ExplainedAbove,
): ReadonlySet<string> {
  const gone = absorbedKeys(scopes, here)
  const explained = explainedKeys(scopes, here, gone)
  return new Set(
    scopes.flatMap(({ scope, causes }) => {
      const isExplainedAbove = standingAbove(above, scope)
      return causes
        .filter((cause) => !isRootCause(cause) && !isExplainedAbove(cause.id))
        .map(({ id }) => pictureKey(here, scope, id))
        .filter((key) => !gone.has(key) && !explained.has(key))
    }),
  )
}

/** What only bright spots lead to, and no problem: it says why things go well. */
export function brightChains(scopes: readonly IndexedAnalysis[], here: string): ReadonlySet<string> {
  const gone = absorbedKeys(scopes, here)
  const seen = scopes.flatMap(({ scope, observations }) =>
    observations
      .filter((observation) => !isArchived(observation))
      .map((observation) => ({ key: pictureKey(here, scope, observation.id), bright: isBright(observation) }))
      .filter(({ key }) => !gone.has(key)),
  )
  const keysOf = (bright: boolean) => seen.filter((each) => each.bright === bright).map(({ key }) => key)
  const starts = keysOf(true)
  if (starts.length === 0) return new Set()

  const links = pictureLinks(scopes, here).filter(({ to }) => !gone.has(to))
  const others = new Set([...starts, ...reached(keysOf(false), links)])
  return new Set([...reached(starts, links)].filter((key) => !others.has(key)))
}

export interface PictureCounts {
  readonly observed: number
  readonly analysed: number
  readonly assumed: number
  readonly verified: number
  readonly roots: number
  readonly openEnds: number
  readonly bright: { readonly observed: number; readonly analysed: number; readonly openEnds: number }
}

export function pictureCounts(
  scopes: readonly IndexedAnalysis[],
  here: string,
  { visible, above }: { readonly visible?: ReadonlySet<string>; readonly above?: ExplainedAbove } = {},
): PictureCounts {
  const gone = absorbedKeys(scopes, here)
  const explained = explainedKeys(scopes, here, gone)
  const isShown = (key: string) => !gone.has(key) && (visible?.has(key) ?? true)

  const observations = scopes.flatMap(({ scope, observations: held }) => {
    const isExplainedAbove = standingAbove(above, scope)
    return held
      .filter((observation) => !isArchived(observation))
      .map((observation) => {
        const key = pictureKey(here, scope, observation.id)
        const analysed = explained.has(key) || isExplainedAbove(observation.id)
        return { key, analysed, bright: isBright(observation) }
      })
      .filter(({ key }) => isShown(key))
  })
  const causes = scopes.flatMap(({ scope, causes: held }) =>
    held.filter(({ id }) => isShown(pictureKey(here, scope, id))),
  )
  const ends = [...openEnds(scopes, here, above)].filter(isShown)
  const bright = brightChains(scopes, here)
  const brightEnds = ends.filter((key) => bright.has(key)).length

  const seen = (isOfBright: boolean) => {
    const some = observations.filter((observation) => observation.bright === isOfBright)
    return { observed: some.length, analysed: some.filter(({ analysed }) => analysed).length }
  }
  return {
    ...seen(false),
    assumed: causes.filter(({ state }) => state === 'assumed').length,
    verified: causes.filter(({ state }) => state === 'verified').length,
    roots: causes.filter(isRootCause).length,
    openEnds: ends.length - brightEnds,
    bright: { ...seen(true), openEnds: brightEnds },
  }
}
