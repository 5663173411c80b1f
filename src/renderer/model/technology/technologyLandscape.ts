import { byId, byName } from '#shared/order.ts'

import { platformParentOf } from '../elements/hosting.ts'
import type { Element } from '../kinds/element.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import type {
  LandscapeOptions,
  PlatformNode,
  ServiceNode,
  SharedService,
  TechnologyLandscape,
} from './landscape.ts'
import { landscapeApplications, phaseTold, recordFacts, standingsOf } from './landscapeApplications.ts'
import { groupsBy } from './landscapeLists.ts'
import { technologyIn, whatIsThere } from './landscapeRows.ts'
import { treesOf } from './treesOf.ts'

export function technologyLandscape(
  model: Pick<StoredModel, 'elements' | 'relations'>,
  { id: diagramId, name }: { readonly id: string; readonly name: string },
  options: LandscapeOptions = {},
): TechnologyLandscape {
  const { tree = {}, day, describe } = options
  const there = whatIsThere(model, options)
  const technology = technologyIn(there, options)
  const { services, platforms, realisesOf, realisersOf } = technology

  const applications = landscapeApplications(model, there, technology, options)
  const consumers = grouped(applications, ({ uses, implied }) => [...uses, ...implied])
  const standing = grouped(
    applications.flatMap((application) => standingsOf(application, technology)),
    ({ on }) => [on],
  )
  const shared = technology.shared.map(sharedNode)
  return {
    diagramId,
    name,
    groups: groupsBy(
      applications,
      ({ keeper }) => keeper,
      ({ where }) => where,
    ).toSorted(
      (one, other) =>
        Number(one.key !== '') - Number(other.key !== '') ||
        byName(one.label ?? '', other.label ?? '') ||
        byId(one.key, other.key),
    ),
    services: [...treesOf(services, ({ parentId }) => parentId, serviceNode), ...shared],
    platforms: treesOf(platforms, (platform) => platformParentOf(platform, tree), platformNode),
    counts: {
      applications: applications.length,
      services: services.length,
      shared: shared.length,
      platforms: platforms.length,
    },
  }

  /** A copy of what another scope keeps says none of this itself. */
  function toldOf(id: string, element?: Element) {
    const said = describe?.(id)
    return {
      lifecycle: phaseTold({ element, said, day }),
      ...recordFacts({
        category: said?.category ?? element?.category,
        owner: said?.owner ?? element?.owner,
        certainty: element?.certainty,
      }),
    }
  }

  function serviceNode(service: Element, children: readonly ServiceNode[]): ServiceNode {
    const { id, name: serviceName, description = '' } = service
    const [summary] = description.trim().split('\n')
    return {
      id,
      name: serviceName,
      ...(summary && { summary }),
      ...toldOf(id, service),
      ...(service.shared && { shared: true }),
      consumers: consumers.get(id)?.length ?? 0,
      realisedBy: realisersOf(id),
      children,
    }
  }

  function sharedNode({ id, name: sharedName, where }: SharedService): ServiceNode {
    const standIn = model.elements.find((element) => element.id === id)
    return {
      id,
      name: standIn?.name ?? sharedName,
      ...toldOf(id, standIn),
      shared: true,
      where,
      ...(standIn && { standIn: true }),
      consumers: consumers.get(id)?.length ?? 0,
      realisedBy: realisersOf(id),
      children: [],
    }
  }

  function platformNode(platform: Element, children: readonly PlatformNode[]): PlatformNode {
    const { id, platformArchetype, outside } = platform
    const all = [...(standing.get(id) ?? []), ...children.flatMap((child) => child.standing)]
    return {
      id,
      name: platform.name,
      archetype: platformArchetype ?? tree.archetypeOf?.(id) ?? 'service',
      ...((outside || tree.outsideOf?.(id)) && { outside: true }),
      ...toldOf(id, platform),
      realises: realisesOf(id),
      applications: new Set(all.map(({ applicationId }) => applicationId)).size,
      standing: all,
      children,
    }
  }
}
