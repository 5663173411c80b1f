import { applicationOwner } from '../elements/applicationOwner.ts'
import { isPicked } from '../kinds/personReference.ts'
import { grouped } from '../lists/grouped.ts'
import { unitNames } from '../organisation/unitNames.ts'
import type { IndexEntry } from './indexEntry.ts'
import type { TreeIndex } from './treeIndex.ts'

interface Words {
  nameOfScope(path: string): string
  personName?(id: string): string
}

interface Named {
  readonly id: string
  readonly name: string
}

/**
 * How an element is called in a list. Applications that share their name say beside it their scope, their owner or their
 * kind, as much of them as tells them apart.
 */
export function applicationNames(
  index: Pick<TreeIndex, 'entries' | 'lookup' | 'organisation'>,
  { nameOfScope, personName }: Words,
): (element: Named) => string {
  const ownerOf = (entry: IndexEntry) => {
    const owner = applicationOwner(entry)
    if (owner.kind === 'unit')
      return unitNames(index.organisation().units).get(owner.unitId) ?? index.lookup(owner.unitId)?.name
    if (owner.kind === 'none') return undefined
    return isPicked(owner.name) ? personName?.(owner.name.person) : owner.name
  }
  const scopeOf = ({ master, cachedRef }: IndexEntry) => {
    const path = master ?? cachedRef
    return path === undefined ? undefined : nameOfScope(path)
  }
  const facts = [scopeOf, ownerOf, ({ category }: IndexEntry) => category, ({ vendor }: IndexEntry) => vendor]

  const namesakes = grouped(index.entries(), ({ kind, name }) => (kind === 'application' ? [name] : []))
  const known = new Map<string, ReadonlyMap<string, string>>()
  return ({ id, name }) => {
    const same = namesakes.get(name) ?? []
    if (same.length < 2) return name
    const saying = known.get(name) ?? toldApart(same, facts)
    known.set(name, saying)
    const said = saying.get(id)
    return said ? `${name} (${said})` : name
  }
}

/** What each of them says beside the name that they share, by their ids. */
function toldApart(
  same: readonly IndexEntry[],
  facts: readonly ((entry: IndexEntry) => string | undefined)[],
): ReadonlyMap<string, string> {
  let said = same.map(() => '')
  for (const factOf of facts) {
    const words = same.map((each) => factOf(each) ?? '')
    if (new Set(words).size === 1) continue
    said = said.map((before, at) => [before, words[at]].filter(Boolean).join(', '))
    if (new Set(said).size === same.length) break
  }
  return new Map(same.map(({ id }, at) => [id, said[at]!]))
}
