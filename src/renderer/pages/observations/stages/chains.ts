/*
 * Joins the live observations, causes and solutions of several scopes into chains, the groups that
 * hang together by links. `chainsOf` first gives each record a key and sorts the observations,
 * then `joined` finds the groups, and finally the chains are sorted. Observations without a link
 * stay outside the chains and are parted into loose ones and those set aside. The early sorting
 * matters later on: it decides the order of keys within a chain and thereby the id of the chain.
 */
import { isNoted, liveObservations } from '#renderer/model/analysis/observationStates.ts'
import { isLive } from '#renderer/model/analysis/solutions.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { byNumber, type IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { byId } from '#shared/order.ts'

import { absorbedKeys, pictureLinks } from '../analysis/pictureLinks.ts'
import { pictureKey, solutionKey, splitKey } from '../analysis/recordKeys.ts'
import { byPickUp, WEIGHT } from './pickUp.ts'

/** Observations with the causes and solutions that links join to them. */
interface ObservationChain {
  /**
   * The first of `keys`: an observation if the chain has one, otherwise a cause or a solution.
   */
  readonly id: string
  readonly keys: readonly string[]
  /** The heaviest first. */
  readonly observations: readonly string[]
  /** That of its heaviest observation, 0 without one. */
  readonly weight: number
  /** How often all of it was seen. */
  readonly seen: number
}

export interface ChainRecords {
  /** The heaviest first, and what touches the open scope before all else. */
  readonly chains: readonly ObservationChain[]
  /** Observations that nobody has asked about, the heaviest first. */
  readonly loose: readonly string[]
  /** Those that want no cause. */
  readonly setAside: readonly string[]
  /**
   * Counts observations, not how often they were seen, and includes loose ones and those set
   * aside.
   */
  readonly seen: { readonly here: number; readonly below: number }
}

export function chainsOf(scopes: readonly IndexedAnalysis[], here: string): ChainRecords {
  const gone = absorbedKeys(scopes, here)
  const seen = new Map<string, Observation>()
  const others: string[] = []
  for (const { scope, observations, causes, solutions } of scopes) {
    const key = (id: string) => pictureKey(here, scope, id)
    for (const observation of liveObservations(observations)) seen.set(key(observation.id), observation)
    others.push(...byNumber(causes).map(({ id }) => key(id)))
    others.push(...byNumber(solutions.filter(isLive)).map(({ id }) => key(solutionKey(id))))
  }
  // Absorbed records leave before anything is sorted or counted; causes and solutions are filtered
  // the same way further down.
  for (const key of gone) seen.delete(key)

  const isHere = (key: string) => scopeOfKey(key, here) === here
  // Those of the open scope come first, then the order of `byPickUp`; the key settles ties so that
  // the result is stable.
  const heaviest = [...seen]
    .toSorted(
      ([one, held], [other, also]) =>
        Number(isHere(other)) - Number(isHere(one)) || byPickUp(held, also) || byId(one, other),
    )
    .map(([key]) => key)
  const known = [...heaviest, ...others.filter((key) => !gone.has(key))]
  const links = pictureLinks(scopes, here).filter(({ kind }) => kind !== 'tests')
  const { rootOf, isJoined } = joined(known, links)

  // A cause or solution without links still becomes a chain of its own, with weight 0. An
  // observation without links does not.
  const groups = grouped(
    known.filter((key) => isJoined(key) || !seen.has(key)),
    (key) => [rootOf(key)],
  )
  const chains = Array.from(groups.values(), (keys): ObservationChain => {
    const observations = keys.filter((key) => seen.has(key))
    const held = observations.map((key) => seen.get(key)!)
    return {
      id: keys[0],
      keys,
      observations,
      weight: Math.max(0, ...held.map(({ impact }) => WEIGHT[impact])),
      seen: held.reduce((sum, observation) => sum + observation.seen, 0),
    }
  })
  // One key in the open scope is enough for the whole chain to go first.
  const touchesHere = new Set(chains.filter(({ keys }) => keys.some(isHere)))
  const alone = heaviest.filter((key) => !isJoined(key))
  const seenHere = heaviest.filter(isHere).length
  return {
    chains: chains.toSorted(
      (one, other) =>
        Number(touchesHere.has(other)) - Number(touchesHere.has(one)) ||
        other.weight - one.weight ||
        other.seen - one.seen ||
        byId(one.id, other.id),
    ),
    loose: alone.filter((key) => !isNoted(seen.get(key)!)),
    setAside: alone.filter((key) => isNoted(seen.get(key)!)),
    seen: { here: seenHere, below: heaviest.length - seenHere },
  }
}

/**
 * A key of the open scope carries no scope, so `here` stands in for it.
 */
export function scopeOfKey(key: string, here: string): string {
  return splitKey(key).scope ?? here
}

/** Which keys hang together by links of which both ends are known. */
function joined(known: readonly string[], links: readonly { readonly from: string; readonly to: string }[]) {
  // Each key begins as its own root. A link hangs the root of one group below the root of the
  // other, so two keys belong together when `rootOf` gives the same key.
  const above = new Map(known.map((key) => [key, key]))
  const met = new Set<string>()
  const rootOf = (key: string) => {
    let root = key
    // With a → b → c → d, asking for a returns d and leaves a → c and b → d. The key must be a
    // known one.
    for (let next = above.get(root)!; next !== root; next = above.get(root)!) {
      // Halves the way for the next who asks.
      above.set(root, above.get(next)!)
      root = next
    }
    return root
  }
  for (const { from, to } of links) {
    // A link to an unknown record joins nothing, so an observation whose only link is of that kind
    // still counts as alone.
    if (!above.has(from) || !above.has(to)) continue
    met.add(from).add(to)
    above.set(rootOf(from), rootOf(to))
  }
  return { rootOf, isJoined: (key: string) => met.has(key) }
}
