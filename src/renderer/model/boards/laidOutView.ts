import { type Diagram, toDiagram } from '../lists/workingBoard.ts'
import type { DiagramKind } from './diagram.ts'

/** A new view of a kind that keeps no places: it is laid out afresh whenever it is read. */
export function laidOutView(kind: DiagramKind, id: string, name: string): Diagram {
  return toDiagram({ id, kind, name, members: [] })
}
