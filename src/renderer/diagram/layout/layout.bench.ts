import type { ElkNode } from 'elkjs/lib/elk-api.js'

import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import type { BoardOfModel } from '#renderer/model/boards/followedRoutes.ts'
import { BOARD_TIDY_DEFAULTS } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { diagramWithLivePlacements, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Measure, Measures } from '#test/drivers/measure.ts'

import { routeDiagramEdges } from '../routing/boardRouting.ts'
import { loadAvoid } from '../routing/loadAvoid.ts'
import { ElkInWorker } from './elkInWorker.ts'
import { cancelElkLayout, configureElkWorker } from './layoutEngine.ts'
import { layoutGraph } from './layoutGraph.ts'
import { boardWith } from './tidiedBoard.ts'
import { tidyLayer7 } from './tidyLayer7.ts'

/** A board of so many cards in rows, with lines to the card beside, below or both. */
function boardOf(count: number, lineCount: number, columns: number): BoardOfModel {
  const ids = Array.from({ length: count }, (_, i) => `card ${i}`)
  const nodes = ids.map((id, i) => ({ id, x: (i % columns) * 300, y: Math.floor(i / columns) * 230 }))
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
    model: modelOf(ids, relations),
    diagram: { ...board, members: ids.map((id) => ({ id })), geometry: { nodes } },
  }
}

function modelOf(ids: readonly string[], relations: readonly Relation[]): StoredModel {
  const elements = ids.map((id) => ({
    id,
    kind: 'application' as const,
    name: id,
    lifecycle: 'live' as const,
  }))
  return { name: 'Measured', elements, relations, diagrams: [] }
}

const board: StoredDiagram = { id: 'board', kind: 'layer7', name: 'Board', members: [] }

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

const boxes = Array.from({ length: 300 }, (_, i) => ({ id: `box ${i}`, width: 200, height: 130 }))
const edges = Array.from({ length: 450 }, (_, i) => ({
  id: `edge ${i}`,
  source: `box ${(i * 7) % 290}`,
  target: `box ${((i * 7) % 290) + 1 + (i % 9)}`,
}))

/** What the layout engine is asked for these boxes. */
async function askedGraph(): Promise<ElkNode> {
  const asked = new Promise<ElkNode>((resolve) => {
    const hearing = {
      postMessage: ({ graph }: { readonly graph?: ElkNode }) => graph && resolve(graph),
      addEventListener() {},
      terminate() {},
    }
    configureElkWorker(() => hearing as unknown as Worker)
  })
  void layoutGraph(boxes, edges).catch(() => {})
  const graph = await asked
  cancelElkLayout()
  configureElkWorker(undefined)
  return graph
}

/** A landscape of so many cards in groups of seven, with lines mostly inside them. */
function landscapeOf(count: number): [StoredModel, StoredDiagram] {
  const cards = Array.from({ length: count }, (_, i) => `app ${i}`)
  const relations = cards.map((id, i) => {
    const to = i % 3 === 0 ? (i * 13 + 5) % count : i - (i % 7) + ((i + 1) % 7)
    return {
      id: `flow ${i}`,
      type: 'flow' as const,
      sourceId: id,
      targetId: cards[to % count]!,
      label: 'orders',
    }
  })
  const members = cards.map((id, i) => ({ id, group: `group ${Math.floor(i / 7)}` }))
  return [modelOf(cards, relations), { ...board, members, geometry: { nodes: [] } }]
}

/** A tidy beside the routing of the lines that it ends with. */
async function tidyMeasure(count: number): Promise<Measure> {
  const [tidiedModel, untidy] = landscapeOf(count)
  const tidied = boardWith(untidy, await tidyLayer7(tidiedModel, untidy, BOARD_TIDY_DEFAULTS))
  return {
    what: `tidy a board of ${count} cards`,
    ours: () => tidyLayer7(tidiedModel, untidy, BOARD_TIDY_DEFAULTS),
    plain: () => routeDiagramEdges({ model: tidiedModel, diagram: tidied }),
  }
}

export default async (): Promise<Measures> => {
  const graph = await askedGraph()
  return {
    rows: [
      await tidyMeasure(40),
      await tidyMeasure(120),
      ...routeMeasures(25, 38, 5),
      ...routeMeasures(100, 150, 10),
      ...routeMeasures(500, 300, 25),
      {
        what: `lay out ${boxes.length} boxes in layers`,
        ours: () => layoutGraph(boxes, edges),
        plain: () => new ElkInWorker().layout(structuredClone(graph)),
        most: 1.3,
      },
    ],
  }
}
