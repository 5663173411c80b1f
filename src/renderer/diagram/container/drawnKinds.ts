import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardNode } from '../items/boardItems.ts'
import { buildNodes } from '../items/buildCards.ts'
import { buildEdges } from '../items/buildLines.ts'
import { inputsToRead } from '../items/inputsToRead.ts'

/** The kinds of thing that a container board can draw beside the boundary of its application. */
export type DrawnKind = 'application' | 'container' | 'line' | 'person' | 'platform' | 'store' | 'unlanded'

/** What the board draws on a day. */
export function drawnKinds(
  model: StoredModel,
  diagram: StoredDiagram,
  asOfDay: string | undefined,
): ReadonlySet<DrawnKind> {
  const inputs = inputsToRead(model, diagram, asOfDay)
  const cards = buildNodes(inputs).filter(({ type }) => type !== 'applicationBoundary')
  const lines = buildEdges(inputs).map(({ data }): DrawnKind => (data?.unlanded ? 'unlanded' : 'line'))
  return new Set([...cards.map(kindOf), ...lines])
}

function kindOf({ data: { element } }: BoardNode): DrawnKind {
  if (element.kind === 'component') return element.shapeVariant === 'store' ? 'store' : 'container'
  if (element.kind === 'actor') return 'person'
  return element.kind === 'platform' || element.kind === 'platformService' ? 'platform' : 'application'
}
