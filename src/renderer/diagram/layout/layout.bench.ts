import type { ElkNode } from 'elkjs/lib/elk-api.js'

import { BOARD_TIDY_DEFAULTS } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Measure, Measures } from '#test/drivers/measure.ts'

import { routeDiagramEdges } from '../routing/boardRouting.ts'
import { ElkInWorker } from './elkInWorker.ts'
import { cancelElkLayout, configureElkWorker } from './layoutEngine.ts'
import { layoutGraph } from './layoutGraph.ts'
import { boardWith } from './tidiedBoard.ts'
import { tidyLayer7 } from './tidyLayer7.ts'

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
  const elements = cards.map((id) => ({
    id,
    kind: 'application' as const,
    name: id,
    lifecycle: 'live' as const,
  }))
  const members = cards.map((id, i) => ({ id, group: `group ${Math.floor(i / 7)}` }))
  return [
    { name: 'Measured', elements, relations, diagrams: [] },
    { id: 'board', kind: 'layer7', name: 'Board', members, geometry: { nodes: [] } },
  ]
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
      {
        what: `lay out ${boxes.length} boxes in layers`,
        ours: () => layoutGraph(boxes, edges),
        plain: () => new ElkInWorker().layout(structuredClone(graph)),
        most: 1.3,
      },
    ],
  }
}
