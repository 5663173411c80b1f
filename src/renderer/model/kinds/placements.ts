import type { Point } from '#renderer/geometry/rectangles.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { Member, NodeGeometry, StoredDiagram } from './diagram.ts'
import { recordsById } from './remembered.ts'

/** A member of a board joined with its place; one without a place stands at the corner. */
export type Placement = Member & Omit<NodeGeometry, 'id'>

const NO_NODE = { x: 0, y: 0 }

/** Rows are made once and kept by what they are made of: a drag then redraws one card, not all. */
const joined = new WeakMap<Member, WeakMap<object, Placement>>()

export function joinOne(member: Member, node: Omit<NodeGeometry, 'id'> = NO_NODE): Placement {
  const rows = joined.get(member) ?? new WeakMap<object, Placement>()
  const row = rows.get(node) ?? { ...member, ...node, id: member.id }
  joined.set(member, rows.set(node, row))
  return row
}

export const placedNodes = readOnce(({ geometry, members }: StoredDiagram): readonly Placement[] => {
  const nodes = new Map(geometry?.nodes.map((node) => [node.id, node]))
  return members.map((member) => joinOne(member, nodes.get(member.id)))
})

export function placedNode(diagram: StoredDiagram, id: string): Placement | undefined {
  return placedNodes(diagram).find((placement) => placement.id === id)
}

export function memberOf({ x: _x, y: _y, width: _width, height: _height, ...member }: Placement): Member {
  return member
}

export function nodeGeometryOf({ zone: _zone, group: _group, ...node }: Placement): NodeGeometry {
  return node
}

/** The board with its cards where a drag has them now. */
export function diagramWithLivePlacements(
  diagram: StoredDiagram,
  moves: readonly (Point & { readonly id: string })[],
): StoredDiagram {
  const moveOf = recordsById(moves)
  const nodes = diagram.geometry?.nodes.map((node) => {
    const { x, y } = moveOf.get(node.id) ?? node
    return x === node.x && y === node.y ? node : { ...node, x, y }
  })
  if (!diagram.geometry || !nodes || nodes.every((node, i) => node === diagram.geometry?.nodes[i])) {
    return diagram
  }
  return { ...diagram, geometry: { ...diagram.geometry, nodes } }
}
