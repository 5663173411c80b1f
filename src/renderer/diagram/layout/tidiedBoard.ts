import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { memberOf, nodeGeometryOf } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { routeOrDegrade } from '../routing/boardRouting.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { carriedRoutes } from './carriedRoutes.ts'

type Laid = Pick<TidyResult, 'canvas' | 'zones' | 'domainGroups' | 'placements'>

/** The board as it will be with the given cards, groups and canvas. */
export function boardWith(
  diagram: StoredDiagram,
  { placements, domainGroups, canvas, zones }: Laid,
): StoredDiagram {
  return {
    ...diagram,
    members: placements.map(memberOf),
    geometry: {
      ...diagram.geometry,
      nodes: placements.map(nodeGeometryOf),
      ...(canvas && { canvas }),
      ...(zones && { zones }),
      ...(domainGroups && { groups: domainGroups }),
    },
  }
}

/** What was laid out, with the routes of its lines. A line that the router does not lead loses its old bends. */
export async function withRoutes(
  model: StoredModel,
  diagram: StoredDiagram,
  laid: Laid,
  preserved: ReadonlySet<string> = new Set(),
): Promise<TidyResult> {
  const carried = carriedRoutes(model, diagram, boardWith(diagram, laid), preserved)
  const routed = await routeOrDegrade(model, carried.diagram, 'clear', undefined, carried.kept)
  return { ...laid, ...routed }
}
