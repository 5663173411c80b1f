import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import type { BoardOfModel } from '#renderer/model/boards/followedRoutes.ts'
import { diagramWithLivePlacements, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Measure, Measures } from '#test/drivers/measure.ts'

import { routeDiagramEdges } from './boardRouting.ts'
import { loadAvoid } from './loadAvoid.ts'

/** A board of so many cards in rows, with lines to the card beside, below or both. */
function boardOf(count: number, lineCount: number, columns: number): BoardOfModel {
  const ids = Array.from({ length: count }, (_, i) => `card ${i}`)
  const nodes = ids.map((id, i) => ({ id, x: (i % columns) * 300, y: Math.floor(i / columns) * 230 }))
  const elements = ids.map((id) => ({
    id,
    kind: 'application' as const,
    name: id,
    lifecycle: 'live' as const,
  }))
  const relations = Array.from({ length: lineCount }, (_, i) => {
    const from = (i * 7) % (count - columns - 1)
    const to = from + [1, columns, columns + 1][i % 3]!
    return {
      id: `line ${i}`,
      type: 'flow' as const,
      sourceId: ids[from]!,
      targetId: ids[to]!,
      label: 'orders',
    }
  })
  return {
    model: { name: 'Measured', elements, relations, diagrams: [] },
    diagram: {
      id: 'board',
      kind: 'layer7',
      name: 'Board',
      members: ids.map((id) => ({ id })),
      geometry: { nodes },
    },
  }
}

/** The same cards and lines, handed to the routing library as they are. */
async function routeBarely({ model, diagram }: BoardOfModel): Promise<void> {
  const avoid = await loadAvoid()
  const router = new avoid.Router(avoid.OrthogonalRouting)
  router.setRoutingParameter(avoid.shapeBufferDistance, 16)
  router.setRoutingParameter(avoid.idealNudgingDistance, 32)
  router.setRoutingOption(avoid.nudgeOrthogonalSegmentsConnectedToShapes, true)
  router.setRoutingOption(avoid.nudgeSharedPathsWithCommonEndPoint, true)
  const rects = new Map(placedNodes(diagram).map((node) => [node.id, placementRect('application', node)]))
  Array.from(rects.values(), ({ x, y, width, height }) => {
    const corners = [new avoid.Point(x, y), new avoid.Point(x + width, y + height)] as const
    return new avoid.ShapeRef(router, new avoid.Rectangle(...corners))
  })
  const endAt = (id: string) => {
    const { x, y } = rectCenter(rects.get(id)!)
    return new avoid.ConnEnd(new avoid.Point(x, y))
  }
  const drawn = model.relations.map(
    ({ sourceId, targetId }) => new avoid.ConnRef(router, endAt(sourceId), endAt(targetId)),
  )
  router.processTransaction()
  for (const line of drawn) line.displayRoute().size()
  avoid.destroy(router)
}

function routeMeasures(count: number, lineCount: number, columns: number): Measure[] {
  const { model, diagram } = boardOf(count, lineCount, columns)
  const plain = () => routeBarely({ model, diagram })
  const { id, x, y } = placedNodes(diagram)[Math.floor(count / 2)]!
  const dragged = diagramWithLivePlacements(diagram, [{ id, x: x + 150, y: y + 80 }])
  return [
    {
      what: `route a board of ${count} cards and ${lineCount} lines`,
      ours: () => routeDiagramEdges({ model, diagram }),
      plain,
      most: 2,
    },
    {
      what: 'one preview of it while a card is dragged',
      ours: () => routeDiagramEdges({ model, diagram: dragged }),
      plain,
      most: 2,
    },
  ]
}

export default (): Measures => ({
  rows: [...routeMeasures(25, 38, 5), ...routeMeasures(100, 150, 10), ...routeMeasures(500, 300, 25)],
})
