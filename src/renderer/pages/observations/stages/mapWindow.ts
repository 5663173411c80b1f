import { grouped } from '#renderer/model/lists/grouped.ts'

import type { MoreCard } from '../analysis/pictureSections.ts'
import { type ChainRecords, scopeOfKey } from './chains.ts'

export const CHAINS_FIRST = 6
export const CHAINS_MORE = 10
/** What is kept where a person asked for all chains. */
export const CHAINS_ALL = 1_000_000
/** So many observations of a chain are drawn before the rest folds into one card, which never stands for one. */
const FOLD_FROM = 4

/** What the map draws of the chains. */
export interface ChainWindow {
  readonly drawn: ReadonlySet<string>
  /** The places in the first lane. */
  readonly order: ReadonlyMap<string, number>
  readonly cards: readonly MoreCard[]
  readonly shownChains: number
  readonly totalChains: number
}

export interface WindowChoice {
  readonly limit: number | 'all'
  /** The chains that the person unfolded. */
  readonly opened: ReadonlySet<string>
}

/** The heaviest chains, long ones folded. With `visible`, all that the filters keep is drawn. */
export function mapWindow(
  { chains, loose, setAside }: ChainRecords,
  here: string,
  { limit, opened }: WindowChoice,
  links: readonly { readonly from: string; readonly to: string }[],
  visible?: ReadonlySet<string>,
): ChainWindow {
  const isKept = (key: string) => visible?.has(key) ?? true
  const kept = chains
    .map((chain) => ({
      ...chain,
      keys: chain.keys.filter(isKept),
      observations: chain.observations.filter(isKept),
    }))
    .filter(({ keys }) => keys.length > 0)
  const isWhole = limit === 'all' || visible !== undefined
  const shown = isWhole ? kept : kept.slice(0, limit)
  const leads = grouped(links, ({ from }) => [from])

  const drawn = new Set<string>()
  const places: string[] = []
  const cards: MoreCard[] = []
  for (const { id, keys, observations } of shown) {
    const isOpen = isWhole || opened.has(id) || observations.length <= FOLD_FROM + 1
    const folded = isOpen ? [] : observations.slice(FOLD_FROM)
    const hidden = new Set(folded)
    for (const key of keys) if (!hidden.has(key)) drawn.add(key)
    places.push(...observations.slice(0, observations.length - folded.length))
    if (folded.length === 0) continue

    const to = [...new Set(folded.flatMap((key) => (leads.get(key) ?? []).map((link) => link.to)))]
    const card = {
      key: `more:${id}`,
      kind: 'fold',
      count: folded.length,
      scope: scopeOfKey(id, here),
    } as const
    cards.push({ ...card, to, chain: id })
    places.push(card.key)
  }

  const alone = [...loose, ...(visible ? setAside : [])].filter(isKept)
  if (isWhole) {
    for (const key of alone) drawn.add(key)
    places.push(...alone)
  } else if (alone.length > 0) {
    cards.push({ key: 'more:pile', kind: 'pile', count: alone.length, scope: here, to: [] })
    places.push('more:pile')
  }
  return {
    drawn,
    order: new Map(places.map((key, place) => [key, place])),
    cards,
    shownChains: shown.length,
    totalChains: kept.length,
  }
}
