import { laidOutView } from '../boards/laidOutView.ts'
import { newBoard } from '../boards/newBoard.ts'
import type { DiagramKind, StoredDiagram } from '../kinds/diagram.ts'
import { type Diagram, toDiagram } from '../kinds/workingBoard.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { seedMap, seedSheet } from '../sheets/seedSheet.ts'
import { seedTechnologyLandscape } from '../technology/seedTechnologyLandscape.ts'

/** A view that begins with no more than a name. */
export type NewViewKind = Exclude<DiagramKind, 'container'>

/** How each kind begins, with what its ids begin with. */
export const NEW_VIEWS: {
  readonly [Kind in NewViewKind]: readonly [
    prefix: string,
    make: (named: Pick<StoredDiagram, 'id' | 'name'>, model: StoredModel) => Diagram,
  ]
} = {
  chart: ['oc', ({ id, name }) => laidOutView('chart', id, name)],
  conway: ['cw', ({ id, name }) => laidOutView('conway', id, name)],
  drawing: ['dr', (named) => toDiagram({ ...named, kind: 'drawing', members: [] })],
  layer7: ['l7', (named, model) => toDiagram(newBoard(model, named))],
  map: ['mp', (named) => toDiagram(seedMap(named))],
  sheet: ['bs', (named, { elements }) => toDiagram(seedSheet(elements, named))],
  technology: ['tl', (named) => toDiagram(seedTechnologyLandscape(named))],
}

/** What each is called until somebody names it. */
export const NEW_VIEW_NAME: Readonly<Record<NewViewKind, string>> = {
  chart: 'common.newChart',
  conway: 'common.newConway',
  drawing: 'shell.newDrawing',
  layer7: 'common.newDiagram',
  map: 'shell.newMap',
  sheet: 'shell.newSheet',
  technology: 'shell.newTechnology',
}
