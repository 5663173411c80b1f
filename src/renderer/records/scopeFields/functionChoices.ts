import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { byId, byName } from '#shared/order.ts'

import type { ScopeWords } from './servingChoices.ts'

interface FunctionsOffered extends ScopeWords {
  readonly index: Pick<TreeIndex, 'entries' | 'lookup'>
  /** The scope that is open, with its elements as they stand now. */
  readonly scope: string
  readonly elements: readonly Element[]
  readonly leave: ReadonlySet<string>
}

/** The business functions to pick from: the scope's own, then those that other scopes define. */
export function functionChoices(offered: FunctionsOffered): readonly GroupedPickerOption[] {
  const { index, scope, elements, leave, s, nameOfScope } = offered
  const own = elements.filter((element) => element.kind === 'function' && !isStandIn(element))
  const ownIds = new Set(own.map(({ id }) => id))
  const others = index
    .entries()
    .flatMap(({ master, ...entry }) =>
      entry.kind === 'function' && master !== undefined && master !== scope && !ownIds.has(entry.id)
        ? [{ ...entry, master }]
        : [],
    )
    .toSorted((one, other) => byId(one.master, other.master) || byName(one.name, other.name))

  const names = new Map(elements.map(({ id, name }) => [id, name]))
  return [...own.map((element) => ({ ...element, master: scope })), ...others]
    .filter(({ id }) => !leave.has(id))
    .map(({ id, name, parentId, master }) => {
      const above = parentId && (names.get(parentId) ?? index.lookup(parentId)?.name)
      return {
        id,
        label: name,
        group: scopeTrail(master, nameOfScope),
        ...(above && { note: s('common.pick.in', { name: above }) }),
      }
    })
}
