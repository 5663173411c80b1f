/*
 * Makes a scope of any size in memory, the same for the same counts. The makers of single records
 * come back beside the filled lists, so a caller can build further records by index. They share
 * idOf, which keeps the ends of lines and the members of boards on elements of the list.
 */
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

interface Size {
  readonly elements: number
  readonly relations: number
  readonly boards: number
  readonly onABoard: number
}

export function many<T>(count: number, make: (index: number) => T): T[] {
  return Array.from({ length: count }, (_, at) => make(at))
}

/** Applications with the lines between them, and boards that each show some of them; any number makes one more. */
export function largeScope({ elements, relations, boards, onABoard }: Size) {
  // Wraps past the last element: with 1000 elements, index 1003 gives application-3.
  const idOf = (index: number) => `application-${index % elements}`
  const element = (index: number): Element => ({
    id: idOf(index),
    kind: 'application',
    name: `Application ${index}`,
    lifecycle: 'live',
    vendor: 'Acme',
    description: 'Keeps what was sold, to whom and when.',
  })
  const relation = (index: number): Relation => ({
    id: `line-${index}`,
    type: 'flow',
    sourceId: idOf(index),
    targetId: idOf(index * 7 + 1),
    label: 'orders',
  })
  const board = (index: number): StoredDiagram => {
    // Board 2 shows from index 200 on, so more than 100 to a board makes neighbours overlap.
    const shown = many(onABoard, (at) => index * 100 + at)
    return {
      id: `board-${index}`,
      kind: 'layer7',
      name: `Board ${index}`,
      members: shown.map((at) => ({ id: idOf(at), zone: 'landscape' })),
      geometry: {
        nodes: shown.map((at, x) => ({ id: idOf(at), x: x * 10, y: x * 20 })),
        routes: shown.map((at, x) => ({ relationId: `line-${at % relations}`, waypoints: [{ x, y: x }] })),
      },
    }
  }
  return {
    idOf,
    element,
    relation,
    records: {
      elements: many(elements, element),
      relations: many(relations, relation),
      diagrams: many(boards, board),
    },
  }
}
