import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'
import { isScopeBelow, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import type { IndexEntry } from '#renderer/model/treeIndex/indexEntry.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

/** The domains to which the functions of a scope may be handed: the scopes below it. */
export interface DomainsAnswer {
  /** Those to which the function was not handed yet. */
  choices(handed: Pick<Element, 'scopes'>): readonly GroupedPickerOption[]
  /** The names that lead to a scope. */
  name(path: string): string
  /** Whether the scope is there, read or not. */
  known(path: string): boolean
  /** The applications that a scope keeps itself. */
  applicationsIn(path: string): readonly IndexEntry[]
}

export function sheetDomains(
  index: TreeIndex,
  scope: string,
  nameOfScope: (path: string) => string,
): DomainsAnswer {
  const typeNames = new Map(index.operatingModel().unitTypes.map(({ id, name }) => [id, name]))
  const there = new Set([ROOT_SCOPE, ...index.scopes(), ...index.unread()])
  const name = (path: string) => scopeTrail(path, nameOfScope)
  return {
    choices: ({ scopes = [] }) =>
      index
        .scopes()
        .filter((path) => isScopeBelow(path, scope) && !scopes.includes(path))
        .map((path) => ({
          id: path,
          label: name(path),
          note: typeNames.get(index.scopeTypes().get(path) ?? ''),
        })),
    name,
    known: (path) => there.has(path),
    applicationsIn: (path) => index.register().filter(({ master }) => master === path),
  }
}
