/*
 * Describes a technology landscape to an agent: applications in their groups, the services and
 * platforms they rest on, and the edges between them. The stored model and what
 * technologyElsewhere finds through the tree index go into technologyLandscape together. Its trees
 * of services and platforms are then flattened into lists with a depth, so that cut can shorten
 * them like any other list.
 */
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { landscapeEdges } from '#renderer/model/technology/landscapeEdges.ts'
import { technologyLandscape } from '#renderer/model/technology/technologyLandscape.ts'
import { technologyElsewhere } from '#renderer/model/treeIndex/technologyElsewhere.ts'

import type { ReadView } from '../session/toolView.ts'
import { cut } from './foundList.ts'

const MOST_FOUND = 200

/** What a technology landscape lays out: who uses which services, and what delivers them. */
export function inspectTechnology(view: ReadView, board: Diagram, limit: number = MOST_FOUND): object {
  const { scope, model, tree, today } = view
  const stored = storedForm(model)
  const { elements } = stored
  // Scopes elsewhere are named by their path, since nameOf hands the path back unchanged. The day
  // is set after the spread, so the board's own day, or else today, wins over any that the spread
  // might bring.
  const landscape = technologyLandscape(stored, board, {
    ...technologyElsewhere({ index: tree.index(), scope, elements, nameOf: (path) => path }),
    day: board.asOf ?? today,
  })
  const { id, name, kind } = board
  // The limit works twice on groups: on their number, and on the applications inside each, where a
  // plain slice leaves no total. The edges are asked for with services included and nothing
  // folded, so they fit the full lists above them.
  return {
    diagramId: id,
    name,
    kind,
    groups: cut(
      landscape.groups.map(({ key, label, applications }) => ({
        scope: label ?? key,
        applications: applications
          .slice(0, limit)
          .map(({ id: applicationId, name: called, known, uses, implied, binds, hostedOn }) => ({
            id: applicationId,
            name: called,
            known,
            uses,
            implied,
            binds,
            hostedOn,
          })),
      })),
      limit,
    ),
    services: cut(
      flattened(landscape.services).map(({ depth, node }) => ({
        id: node.id,
        name: node.name,
        depth,
        shared: node.shared,
        consumers: node.consumers,
        realisedBy: node.realisedBy,
        where: node.where,
        standIn: node.standIn,
      })),
      limit,
    ),
    platforms: cut(
      flattened(landscape.platforms).map(({ depth, node }) => ({
        id: node.id,
        name: node.name,
        depth,
        archetype: node.archetype,
        outside: node.outside,
        realises: node.realises,
        applications: node.applications,
      })),
      limit,
    ),
    edges: cut(landscapeEdges(landscape, { services: true, foldHosting: false, folded: new Set() }), limit),
  }
}

/**
 * The one thing flattened needs to know of a node, which lets services and platforms share it and
 * keep their own types.
 */
interface Branching<Node> {
  readonly children: readonly Node[]
}

/** Each node before those below it. */
function flattened<Node extends Branching<Node>>(
  nodes: readonly Node[],
  depth = 0,
): readonly { readonly depth: number; readonly node: Node }[] {
  // A root has depth 0 and its child 1. As a parent comes before its children, a list cut short
  // never shows a node without the ones above it.
  return nodes.flatMap((node) => [{ depth, node }, ...flattened(node.children, depth + 1)])
}
