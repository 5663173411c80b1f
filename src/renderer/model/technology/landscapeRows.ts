import { ancestorPlatforms } from '../elements/hosting.ts'
import { livenessOf } from '../elements/liveness.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import type { LandscapeOptions, SharedService } from './landscape.ts'

/** The elements and lines of a day, here and elsewhere. */
export interface WhatIsThere {
  readonly elements: readonly Element[]
  readonly relations: readonly Relation[]
  isGone(id: string): boolean
}

export function whatIsThere(
  { elements, relations: own }: Pick<StoredModel, 'elements' | 'relations'>,
  { elsewhere = [], day, describe }: LandscapeOptions,
): WhatIsThere {
  const relations = [...own, ...elsewhere]
  if (day === undefined) return { elements, relations, isGone: () => false }
  const liveness = livenessOf({ elements, relations }, { retiredOf: (id) => describe?.(id)?.retired })
  const isGone = (id: string) => liveness.goneOn(id, day)
  return {
    elements: elements.filter(({ id }) => !isGone(id)),
    relations: relations.filter((relation) => liveness.thereOn(relation, day)),
    isGone,
  }
}

/** The services and platforms of a landscape, and which platform delivers what. */
export interface Technology {
  readonly services: readonly Element[]
  /** Those that other scopes share. */
  readonly shared: readonly SharedService[]
  readonly platforms: readonly Element[]
  /** Of both. */
  readonly serviceIds: ReadonlySet<string>
  readonly platformIds: ReadonlySet<string>
  realisersOf(service: string): readonly string[]
  realisesOf(platform: string): readonly string[]
  /** A platform followed by those above it, the nearest first. */
  chainOf(platform: string): readonly string[]
}

export function technologyIn(
  { elements, relations, isGone }: WhatIsThere,
  { sharedElsewhere = [], tree = {} }: LandscapeOptions,
): Technology {
  const shared = sharedElsewhere.filter(({ id }) => !isGone(id))
  const sharedIds = new Set(shared.map(({ id }) => id))
  const services = elements.filter(({ id, kind }) => kind === 'platformService' && !sharedIds.has(id))
  const platforms = elements.filter(({ kind }) => kind === 'platform')
  const serviceIds = new Set([...services.map(({ id }) => id), ...sharedIds])
  const platformIds = new Set(platforms.map(({ id }) => id))

  const delivered = [
    ...relations
      .filter(
        ({ type, sourceId, targetId }) =>
          type === 'realises' && platformIds.has(sourceId) && serviceIds.has(targetId),
      )
      .map(({ sourceId: platform, targetId: service }) => ({ platform, service })),
    ...shared.flatMap(({ id: service, realisedBy }) => realisedBy.map((platform) => ({ platform, service }))),
  ]
  const byService = grouped(delivered, ({ service }) => [service])
  const byPlatform = grouped(delivered, ({ platform }) => [platform])
  const chains = new Map<string, readonly string[]>()
  return {
    services,
    shared,
    platforms,
    serviceIds,
    platformIds,
    realisersOf: (id) => [...new Set(byService.get(id)?.map(({ platform }) => platform))],
    realisesOf: (id) => [...new Set(byPlatform.get(id)?.map(({ service }) => service))],
    chainOf(id) {
      const known = chains.get(id)
      if (known) return known
      const chain = [id, ...ancestorPlatforms(platforms, id, tree).map((above) => above.id)]
      chains.set(id, chain)
      return chain
    },
  }
}
