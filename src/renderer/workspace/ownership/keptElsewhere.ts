import type { Party, TechnologyAnswers } from '#renderer/diagram/inspectors/element/inspectorArguments.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import { applicationOf, type TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

type Label = (path: string) => string

/** The actors that the scopes above keep, the nearest scope first. */
export function partiesAbove(index: TreeIndex, scope: string, nameOfScope: Label): readonly Party[] {
  const names = unitNames(index.organisation().units)
  const actors = index.entries().filter(({ kind }) => kind === 'actor')
  return ancestorScopes(scope).flatMap((path) =>
    actors
      .filter(({ master }) => master === path)
      .map(({ id, name }) => ({ id, name: names.get(id) ?? name, where: nameOfScope(path) })),
  )
}

export function technologyToChoose(
  index: TreeIndex,
  scope: string,
  nameOfScope: Label,
): TechnologyAnswers['elsewhere'] {
  return index.entries().flatMap(({ id, name, kind, master, platformArchetype, shared }) => {
    if (kind !== 'platform' && kind !== 'platformService') return []
    if (master === undefined || master === scope) return []
    return [
      {
        id,
        name,
        kind,
        place: platformArchetype === 'place',
        where: nameOfScope(master),
        ...(shared && { shared }),
      },
    ]
  })
}

/**
 * The lines that other scopes have to the platforms and services drawn here. The index may still hold lines of this
 * scope that were taken away since.
 */
export function rowsElsewhere(
  index: TreeIndex,
  scope: string,
  elements: readonly Element[],
): readonly Relation[] {
  return elements
    .filter(({ kind }) => kind === 'platform' || kind === 'platformService')
    .flatMap(({ id }) => index.rowsOf(id))
    .flatMap((row) => (row.scope === scope ? [] : [row.relation]))
}

/** The names of the applications of other scopes that use a service; nothing for what is no service. */
export function usersElsewhere(index: TreeIndex, serviceId: string): readonly string[] | undefined {
  const service = index.lookup(serviceId)
  if (service?.kind !== 'platformService') return undefined
  const users = index
    .rowsTo(serviceId, ['uses'])
    .flatMap(({ relation }) => applicationOf(index, relation.sourceId) ?? [])
  return [...new Set(users.filter(({ master }) => master !== service.master).map(({ name }) => name))]
}
