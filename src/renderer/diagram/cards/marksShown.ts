import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { AspectStatus } from '#renderer/model/kinds/element.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'

import { buildNodes } from '../items/buildCards.ts'
import { inputsToRead } from '../items/inputsToRead.ts'
import { LIFECYCLE_LEGEND } from './lifecycleLegend.ts'

/** In the order in which a key explains them. */
const STATUSES: readonly (AspectStatus | 'unset')[] = ['managed', 'partial', 'atRisk', 'none', 'unset']

/** What the marks say that the cards of a board bear on a day: what a key explains, and no more. */
export function marksShown(model: StoredModel, diagram: StoredDiagram, day: string) {
  const cards = buildNodes(inputsToRead(model, diagram, day))
  const bearers = cards.filter(({ type }) => type === 'application')
  const columns = bearers.length > 0 ? aspectConfigFor(diagram) : []
  const statuses = new Set(
    bearers.flatMap(({ data }) =>
      columns.map(({ key }) => data.element.aspects?.[key]?.status ?? ('unset' as const)),
    ),
  )
  const phases = new Set(cards.map(({ data }) => data.phase))
  return {
    columns,
    statuses: STATUSES.filter((status) => statuses.has(status)),
    // What is live bears no mark.
    phases: LIFECYCLE_LEGEND.filter(({ key }) => key !== 'live' && phases.has(key)),
  }
}
