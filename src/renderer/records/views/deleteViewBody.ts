import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'

/** What goes with a view that is deleted, and what stays. */
export const DELETE_VIEW_BODY: Readonly<Record<DiagramKind, string>> = {
  layer7: 'common.deleteBody.layer7',
  container: 'common.deleteBody.container',
  sheet: 'common.deleteBody.sheet',
  map: 'common.deleteBody.map',
  technology: 'common.deleteBody.technology',
  drawing: 'common.deleteBody.drawing',
  chart: 'common.deleteBody.chart',
  conway: 'common.deleteBody.conway',
}
