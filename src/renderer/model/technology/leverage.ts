import { ancestorPlatforms, hostingOf, type PlatformTree } from '../elements/hosting.ts'
import { containersOf } from '../elements/landings.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import type { Relation, RelationType } from '../kinds/relation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'

type Landscape = Pick<StoredModel, 'elements' | 'relations'>

/** What other scopes add to what this one says. */
export interface KnownElsewhere {
  /** Their relations with something of this scope. */
  readonly elsewhere?: readonly Relation[] | undefined
  readonly tree?: PlatformTree | undefined
}

/** What an application stands on without running there. */
export interface Leverage {
  readonly services: readonly LeveragedService[]
  /** Used without a service in between. */
  readonly platformIds: readonly string[]
}

interface LeveragedService {
  readonly id: string
  readonly platformIds: readonly string[]
  /** It comes with the platforms on which the application runs; nobody has said that it is used. */
  readonly implied?: true
}

interface Named {
  readonly id: string
  readonly name: string
}

export interface DescribedLeverage {
  readonly services: readonly (Named & { readonly platforms: readonly Named[]; readonly implied?: true })[]
  readonly platforms: readonly Named[]
}

export function leverageOf(model: Landscape, applicationId: string, known: KnownElsewhere = {}): Leverage {
  const { elements } = model
  const hosts = hostingOf(withRows(model, known), applicationId).platformIds
  const chainOf = (id: string) => [id, ...ancestorPlatforms(elements, id, known.tree).map((each) => each.id)]
  const delivered = (id: string) => ({
    id,
    platformIds: narrowRealisers(platformsBehind(model, id, known), hosts, chainOf),
  })
  return {
    services: [
      ...servicesOf(model, applicationId, known).map(delivered),
      ...impliedServicesOf(model, applicationId, known).map((id) => ({
        ...delivered(id),
        implied: true as const,
      })),
    ],
    platformIds: usedOfKind(model, applicationId, 'platform', known),
  }
}

export function describeLeverage(
  { services, platformIds }: Leverage,
  nameOf: (id: string) => string | undefined,
): DescribedLeverage {
  const named = (id: string): Named => ({ id, name: nameOf(id) ?? id })
  return {
    services: services.map(({ id, platformIds: behind, ...rest }) => ({
      ...named(id),
      platforms: behind.map(named),
      ...rest,
    })),
    platforms: platformIds.map(named),
  }
}

/**
 * Of several platforms that deliver a service, those that stand under the same root as where the application runs.
 * A chain is a platform followed by those above it, nearest first.
 */
export function narrowRealisers(
  realisers: readonly string[],
  hosts: readonly string[],
  chainOf: (platformId: string) => readonly string[],
): string[] {
  if (realisers.length < 2 || hosts.length === 0) return [...realisers]
  const roots = new Set(hosts.map((id) => chainOf(id).at(-1)))
  const near = realisers.filter((id) => roots.has(chainOf(id).at(-1)))
  return near.length > 0 ? near : [...realisers]
}

/** What an application uses, itself or through its containers. */
export function usedBy(model: Landscape, applicationId: string, known: KnownElsewhere = {}): string[] {
  const parts = new Set([applicationId, ...containersOf(model.elements, applicationId).map(({ id }) => id)])
  return targetsOf(withRows(model, known).relations, 'uses', parts)
}

/** The applications that use a service. */
export function consumersOf(model: Landscape, serviceId: string, known: KnownElsewhere = {}): string[] {
  const parents = new Map(
    model.elements.flatMap(({ id, kind, parentId }) => (kind === 'component' ? [[id, parentId]] : [])),
  )
  const users = sourcesOf(withRows(model, known).relations, 'uses', serviceId)
  return [...new Set(users.map((id) => parents.get(id) || id))]
}

export function platformsBehind(model: Landscape, serviceId: string, known: KnownElsewhere = {}): string[] {
  return sourcesOf(withRows(model, known).relations, 'realises', serviceId)
}

/** The services of the platforms on which an application runs, but for those that it says it uses. */
function impliedServicesOf(model: Landscape, applicationId: string, known: KnownElsewhere = {}): string[] {
  const { elements, relations } = withRows(model, known)
  const hosts = hostingOf({ elements, relations }, applicationId).platformIds
  const under = hosts.flatMap((id) => ancestorPlatforms(elements, id, known.tree).map((each) => each.id))
  const declared = servicesOf(model, applicationId, known)
  return targetsOf(relations, 'realises', new Set([...hosts, ...under])).filter(
    (id) => !declared.includes(id),
  )
}

function servicesOf(model: Landscape, applicationId: string, known: KnownElsewhere): string[] {
  return usedOfKind(model, applicationId, 'platformService', known)
}

function usedOfKind(
  model: Landscape,
  applicationId: string,
  kind: ElementKind,
  known: KnownElsewhere,
): string[] {
  const ofKind = new Set(model.elements.filter((element) => element.kind === kind).map(({ id }) => id))
  return usedBy(model, applicationId, known).filter((id) => ofKind.has(id))
}

function withRows({ elements, relations }: Landscape, { elsewhere = [] }: KnownElsewhere): Landscape {
  return { elements, relations: [...relations, ...elsewhere] }
}

function targetsOf(
  relations: readonly Relation[],
  type: RelationType,
  sources: ReadonlySet<string>,
): string[] {
  const rows = relations.filter((relation) => relation.type === type && sources.has(relation.sourceId))
  return [...new Set(rows.map(({ targetId }) => targetId))]
}

function sourcesOf(relations: readonly Relation[], type: RelationType, target: string): string[] {
  const rows = relations.filter((relation) => relation.type === type && relation.targetId === target)
  return [...new Set(rows.map(({ sourceId }) => sourceId))]
}
