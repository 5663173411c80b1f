/*
 * Works out on which platforms an element runs and how those platforms are stacked. `hostingOf`
 * reads the 'hostedOn' lines, of the containers if an application has any, and `rootPlatformsOf`
 * follows each platform found upwards through `ancestorPlatforms`. A `PlatformTree` fills in
 * parents and outside flags that the elements themselves do not tell. Nothing is stored between
 * calls.
 */
import type { Element } from '../kinds/element.ts'
import type { PlatformArchetype } from '../kinds/relation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { containersOf } from './landings.ts'
import { relationLiveAt } from './relationLiveAt.ts'

type Landscape = Pick<StoredModel, 'elements' | 'relations'>

/** What is known of platforms that other scopes keep. */
export interface PlatformTree {
  /**
   * The functions are optional, and one that is missing counts as not knowing, the same as an
   * answer of `undefined`.
   */
  parentOf?(id: string): string | undefined
  outsideOf?(id: string): boolean | undefined
  archetypeOf?(id: string): PlatformArchetype | undefined
  /** The day from which it is gone. */
  retiredOf?(id: string): string | undefined
  lifeOf?(id: string): Pick<Element, 'lifecycle' | 'lifecycleDates'> | undefined
}

export interface Hosting {
  readonly platformIds: readonly string[]
  /**
   * Tells whose lines were read; it is 'containers' even when none of the containers is hosted.
   */
  readonly from: 'itself' | 'containers'
  /** How many containers are hosted. */
  readonly containers: number
}

/** An application with containers is hosted through them, never itself. */
export function mayBeHosted(elements: readonly Element[], id: string): boolean {
  return containersOfApplication(elements, id).length === 0
}

/** Where an element runs, on a day or at any time. */
export function hostingOf({ elements, relations }: Landscape, elementId: string, day?: string): Hosting {
  const rows = relations.filter(
    (relation) => relation.type === 'hostedOn' && (day === undefined || relationLiveAt(relation, day)),
  )
  const containers = new Set(containersOfApplication(elements, elementId).map(({ id }) => id))
  // Once there are containers, lines from the application itself are ignored.
  const isHosted = (id: string) => (containers.size > 0 ? containers.has(id) : id === elementId)
  const own = rows.filter(({ sourceId }) => isHosted(sourceId))
  // Sets on both sides: two containers on one platform give one platform id but a count of two,
  // and a container on two platforms counts once.
  return {
    platformIds: [...new Set(own.map(({ targetId }) => targetId))],
    ...(containers.size > 0
      ? { from: 'containers', containers: new Set(own.map(({ sourceId }) => sourceId)).size }
      : { from: 'itself', containers: 0 }),
  }
}

/**
 * Anything but an application, or an id that is not there, has no containers and so answers for
 * itself.
 */
function containersOfApplication(elements: readonly Element[], id: string): Element[] {
  const element = elements.find((each) => each.id === id)
  return element?.kind === 'application' ? containersOf(elements, id) : []
}

export function platformParentOf(
  { id, parentId }: Pick<Element, 'id' | 'parentId'>,
  tree: PlatformTree = {},
): string | undefined {
  // The element's own `parentId` wins; the tree is asked only when there is none.
  return parentId ?? tree.parentOf?.(id)
}

/** The platforms above a platform, nearest first; platforms in a circle end the walk. */
export function ancestorPlatforms(
  elements: readonly Element[],
  platformId: string,
  tree: PlatformTree = {},
): Element[] {
  const held = (id: string | undefined) => elements.find((element) => element.id === id)
  const seen = new Set([platformId])
  const ancestors: Element[] = []
  // A platform that is not among the elements can still have a parent that the tree knows, so the
  // walk starts from its bare id.
  let above = held(platformParentOf(held(platformId) ?? { id: platformId }, tree))
  // Ends at a parent that is not held, is no platform or was met before. With `chicken` and `egg`
  // as each other's parent, starting at `chicken` gives `egg` alone.
  while (above?.kind === 'platform' && !seen.has(above.id)) {
    seen.add(above.id)
    ancestors.push(above)
    above = held(platformParentOf(above, tree))
  }
  return ancestors
}

export function descendantPlatforms(
  elements: readonly Element[],
  platformId: string,
  tree: PlatformTree = {},
): Element[] {
  const platforms = elements.filter(({ kind }) => kind === 'platform')
  // Asks each platform for its ancestors instead of walking down, because parents from the tree
  // can be looked up from the child only.
  return platforms.filter(
    ({ id }) =>
      id !== platformId && ancestorPlatforms(platforms, id, tree).some((above) => above.id === platformId),
  )
}

/** The topmost platforms under which an element runs, as far up as the organisation runs them itself. */
export function rootPlatformsOf(
  model: Landscape,
  elementId: string,
  { day, tree = {} }: { readonly day?: string | undefined; readonly tree?: PlatformTree | undefined } = {},
): string[] {
  // Either source can mark a platform as outside; a missing answer counts as inside.
  const isInside = ({ id, outside }: Element) => outside !== true && tree.outsideOf?.(id) !== true
  const roots = hostingOf(model, elementId, day).platformIds.map((platformId) => {
    const platform = model.elements.find(({ id }) => id === platformId)
    if (!platform) return platformId
    const chain = [platform, ...ancestorPlatforms(model.elements, platformId, tree)]
    // Takes the highest inside platform, even if an outside one lies below it. A chain of cluster,
    // site and an outside provider gives site; a chain with nothing inside gives its top.
    return (chain.findLast(isInside) ?? chain.at(-1) ?? platform).id
  })
  // Several platforms may share a root, which is then named once.
  return [...new Set(roots)]
}
