import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import { diagramKind } from '#shared/places/pages.ts'

const BODIES: Readonly<Record<DiagramKind, string>> = {
  layer7: 'common.deleteBody.layer7',
  container: 'common.deleteBody.container',
  sheet: 'common.deleteBody.sheet',
  map: 'common.deleteBody.map',
  technology: 'common.deleteBody.technology',
  drawing: 'common.deleteBody.drawing',
  chart: 'common.deleteBody.chart',
  conway: 'common.deleteBody.conway',
}

/** The text key of what goes with a view that is deleted, and what stays. */
export function deleteViewBody(kind: DiagramKind): string {
  return BODIES[diagramKind(kind)]
}
