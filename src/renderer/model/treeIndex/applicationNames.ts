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

/**
 * How applications are called that share their name with others: each says beside it its scope, its owner or its kind, as
 * much of them as tells it apart.
 */
export function applicationNames(
  index: Pick<TreeIndex, 'lookup' | 'organisation' | 'register'>,
  { nameOfScope, personName }: Words,
): ReadonlyMap<string, string> {
  const units = unitNames(index.organisation().units)
  const ownerOf = (entry: IndexEntry) => {
    const owner = applicationOwner(entry)
    if (owner.kind === 'unit') return units.get(owner.unitId) ?? index.lookup(owner.unitId)?.name
    if (owner.kind === 'none') return undefined
    return isPicked(owner.name) ? personName?.(owner.name.person) : owner.name
  }
  const scopeOf = ({ master, cachedRef }: IndexEntry) => {
    const path = master ?? cachedRef
    return path === undefined ? undefined : nameOfScope(path)
  }
  const facts = [scopeOf, ownerOf, ({ category }: IndexEntry) => category, ({ vendor }: IndexEntry) => vendor]

  const namesakes = [...grouped(index.register(), ({ name }) => [name]).values()]
  return new Map(
    namesakes.flatMap((same) => {
      if (same.length === 1) return []
      const said = facts.reduce<readonly (readonly string[])[]>(
        (before, factOf) => {
          const words = same.map((each) => factOf(each) ?? '')
          const isToldApart = new Set(before.map(String)).size === same.length
          if (isToldApart || new Set(words).size === 1) return before
          return before.map((held, at) => (words[at] ? [...held, words[at]] : held))
        },
        same.map(() => []),
      )
      return same.flatMap(({ id, name }, at) =>
        said[at]?.length ? [[id, `${name} (${said[at].join(', ')})`] as const] : [],
      )
    }),
  )
}

/** What a list calls an element of this name. One that was renamed just now stands in the index under its old one. */
export function toldApart(
  names: ReadonlyMap<string, string>,
  { id, name }: { readonly id: string; readonly name: string },
): string {
  const apart = names.get(id)
  return apart?.startsWith(`${name} (`) ? apart : name
}
