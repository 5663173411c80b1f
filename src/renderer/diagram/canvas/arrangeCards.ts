import {
  type AlignAxis,
  alignNodes,
  type DistributeAxis,
  distributeNodes,
} from '#renderer/geometry/alignment.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import { withContainers } from '#renderer/model/boards/withContainers.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { buildNodes } from '../items/buildCards.ts'
import { inputsToRead } from '../items/inputsToRead.ts'
import { rectOfNode } from '../items/rectOfNode.ts'
import { landingAt } from '../landscape/landingAt.ts'

export function alignCards(editor: EditorParts, elementIds: readonly string[], axis: AlignAxis): void {
  arrange(editor, elementIds, (boxes) => alignNodes(boxes, axis))
}

/** Spaces cards out evenly. */
export function distributeCards(
  editor: EditorParts,
  elementIds: readonly string[],
  axis: DistributeAxis,
): void {
  arrange(editor, elementIds, (boxes) => distributeNodes(boxes, axis))
}

function arrange(
  { board, diagram, state: { model, actions } }: EditorParts,
  elementIds: readonly string[],
  placesOf: (boxes: Parameters<typeof alignNodes>[0]) => ReturnType<typeof alignNodes>,
): void {
  const { showDeployment } = board
  const drawn = buildNodes({ ...inputsToRead(model, diagram, undefined), deployment: showDeployment })
  const boxes = new Map(
    drawn
      .filter(({ id }) => elementIds.includes(id))
      .map((node) => [node.id, { id: node.id, ...rectOfNode(node) }]),
  )
  const moves = placesOf([...boxes.values()]).map(({ id, x, y }) => ({
    id,
    x,
    y,
    ...landingAt(diagram, rectCenter({ ...boxes.get(id)!, x, y })),
  }))
  if (moves.length === 0) return
  actions.movePlacements(withContainers({ model, diagram, showsDeployment: showDeployment }, moves))
}
