import type { DiagramKind } from '../kinds/diagram.ts'
import { type Diagram, toDiagram } from '../kinds/workingBoard.ts'

/** A new view of a kind that keeps no places: it is laid out afresh whenever it is read. */
export function laidOutView(kind: DiagramKind, id: string, name: string): Diagram {
  return toDiagram({ id, kind, name, members: [] })
}
