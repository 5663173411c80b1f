import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { laidOutView } from '../boards/laidOutView.ts'
import { newBoard } from '../boards/newBoard.ts'
import type { DiagramKind, StoredDiagram } from '../kinds/diagram.ts'
import { type Diagram, toDiagram } from '../kinds/workingBoard.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { seedMap, seedSheet } from '../sheets/seedSheet.ts'
import { seedTechnologyLandscape } from '../technology/seedTechnologyLandscape.ts'

/** A view that begins with no more than a name. */
export type NewViewKind = Exclude<DiagramKind, 'container'>

type Named = Pick<StoredDiagram, 'elementId' | 'id' | 'name'>

/** What a person says of a view before it is there. */
export interface ViewSaid {
  readonly name?: string | undefined
  /** What a drawing is about. */
  readonly elementId?: string | undefined
}

interface NewViewScope {
  readonly model: StoredModel
  readonly makeId: (prefix: string) => string
  readonly s: Translate
}

/** A view of the kind, called as its kind is until somebody names it. */
export function newView(
  kind: NewViewKind,
  { model, makeId, s }: NewViewScope,
  { name = '', elementId }: ViewSaid = {},
): Diagram {
  const [prefix, make] = NEW_VIEWS[kind]
  const known = model.diagrams.filter((each) => each.kind === kind)
  const called = name.trim() || freeName(s(NEW_VIEW_NAME[kind]), kind === 'map' ? known : [])
  return make({ id: makeId(prefix), name: called, ...given({ elementId }) }, model)
}

/** Maps are told apart by their number. */
function freeName(first: string, known: readonly Pick<StoredDiagram, 'name'>[]): string {
  const names = new Set(known.map(({ name }) => name))
  const numbered = (at: number) => (at === 1 ? first : `${first} ${at}`)
  let at = known.length + 1
  while (names.has(numbered(at))) at += 1
  return numbered(at)
}

/** How each kind begins, with what its ids begin with. */
const NEW_VIEWS: {
  readonly [Kind in NewViewKind]: readonly [
    prefix: string,
    make: (named: Named, model: StoredModel) => Diagram,
  ]
} = {
  chart: ['oc', ({ id, name }) => laidOutView('chart', id, name)],
  conway: ['cw', ({ id, name }) => laidOutView('conway', id, name)],
  drawing: ['dr', (named) => toDiagram({ ...named, kind: 'drawing', members: [] })],
  layer7: ['l7', (named, model) => toDiagram(newBoard(model, named))],
  map: ['mp', (named) => toDiagram(seedMap(named))],
  sheet: ['sh', (named, { elements }) => toDiagram(seedSheet(elements, named))],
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
