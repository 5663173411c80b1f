/*
 * Works out which marks a key has to explain for one diagram on one day. Members are first
 * narrowed to the cards present that day, then to those that bear aspects; the statuses come from
 * the second group, the phases from the first. Both results are filtered from fixed lists, so
 * their order never depends on the members.
 */
import { nodeFigure } from '#renderer/geometry/cardFigures.ts'
import { isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { isGoneOn, phaseAt } from '#renderer/model/elements/liveness.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { AspectStatus } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'
import { withDerivedAspects } from '#renderer/model/technology/platformAspect.ts'

import { LIFECYCLE_LEGEND } from './lifecycleLegend.ts'

/** In the order in which a key explains them. */
const STATUSES: readonly (AspectStatus | 'unset')[] = ['managed', 'partial', 'atRisk', 'none', 'unset']

/** What the marks say that the cards of a board bear on a day: what a key explains, and no more. */
export function marksShown(model: StoredModel, diagram: StoredDiagram, day: string) {
  const elements = recordsById(model.elements)
  const asShown = withDerivedAspects(model, day)
  // A member whose element is not in the model, or is gone on that day, has no card and adds
  // nothing.
  const cards = diagram.members.flatMap(({ id, zone }) => {
    const element = elements.get(id)
    return element && !isGoneOn(element, day) ? [{ element, zone }] : []
  })
  const bearers = cards.filter(
    ({ element, zone }) => !isSubject(diagram, element.id) && nodeFigure(element, zone) === 'application',
  )
  // Without a bearer there are no columns, and hence no statuses either.
  const columns = bearers.length > 0 ? aspectConfigFor(diagram) : []
  const statuses = new Set(
    bearers.flatMap(({ element }) => {
      const { aspects } = asShown(element)
      // With two columns and one bearer that has only the first, as managed, this gives managed
      // and unset.
      return columns.map(({ key }) => aspects?.[key]?.status ?? ('unset' as const))
    }),
  )
  const phases = new Set(cards.map(({ element }) => phaseAt(element, day)))
  return {
    columns,
    statuses: STATUSES.filter((status) => statuses.has(status)),
    // What is live bears no mark.
    phases: LIFECYCLE_LEGEND.filter(({ key }) => key !== 'live' && phases.has(key)),
  }
}
