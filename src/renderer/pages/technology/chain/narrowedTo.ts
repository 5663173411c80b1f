import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { TechnologyLandscape } from '#renderer/model/technology/landscape.ts'

/** The cards whose names hold the words. A column in which none does stays whole, so that a search empties none. */
export function narrowedTo(landscape: TechnologyLandscape, query: string): TechnologyLandscape {
  if (query.trim() === '') return landscape
  const matches = ({ name }: { readonly name: string }) => matchesQuery(query, [name])
  const groups = landscape.groups
    .map((group) => ({ ...group, applications: group.applications.filter(matches) }))
    .filter(({ applications }) => applications.length > 0)
  return {
    ...landscape,
    groups: orWhole(groups, landscape.groups),
    services: orWhole(branches(landscape.services, matches), landscape.services),
    platforms: orWhole(branches(landscape.platforms, matches), landscape.platforms),
  }
}

interface Branch<Node> {
  readonly name: string
  readonly children: readonly Node[]
}

/** What matches, and what leads down to it. */
function branches<Node extends Branch<Node>>(
  nodes: readonly Node[],
  matches: (node: Node) => boolean,
): readonly Node[] {
  return nodes.flatMap((node) => {
    const children = branches(node.children, matches)
    return children.length > 0 || matches(node) ? [{ ...node, children }] : []
  })
}

const orWhole = <Row>(found: readonly Row[], whole: readonly Row[]) => (found.length > 0 ? found : whole)
