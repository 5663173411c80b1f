import { byName } from '#shared/order.ts'

import { ancestorPlatforms, type PlatformTree } from '../elements/hosting.ts'
import { isContainerOf } from '../elements/landings.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { platformArchetypeOf } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'

/** A place on which drawn containers run; depth 0 lies outermost. */
export interface DeploymentBox {
  readonly id: string
  readonly name: string
  readonly depth: number
  readonly memberIds: readonly string[]
}

export function deploymentBoxes(
  { elements, relations }: Pick<StoredModel, 'elements' | 'relations'>,
  { kind, applicationElementId: subject }: StoredDiagram,
  drawnIds: readonly string[],
  tree: PlatformTree = {},
): DeploymentBox[] {
  if (kind !== 'container' || !subject) return []
  const byId = recordsById(elements)
  const boxes = new Map<string, DeploymentBox>()
  for (const id of drawnIds.filter((each) => isContainerOf(byId, each, subject))) {
    const host = relations.find(({ type, sourceId }) => type === 'hostedOn' && sourceId === id)
    for (const [depth, place] of placesOf(host?.targetId).entries()) {
      const held = boxes.get(place.id)
      boxes.set(place.id, {
        id: place.id,
        name: place.name,
        depth: Math.min(depth, held?.depth ?? depth),
        memberIds: [...(held?.memberIds ?? []), id],
      })
    }
  }
  return [...boxes.values()].toSorted((one, other) => one.depth - other.depth || byName(one.name, other.name))

  /** The places around a platform, outermost first. */
  function placesOf(platformId: string | undefined): Element[] {
    const platform = platformId === undefined ? undefined : byId.get(platformId)
    if (platform?.kind !== 'platform') return []
    return [platform, ...ancestorPlatforms(elements, platform.id, tree)]
      .filter((each) => (tree.archetypeOf?.(each.id) ?? platformArchetypeOf(each)) === 'place')
      .toReversed()
  }
}
