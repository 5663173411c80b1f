import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { AspectStatus } from '#renderer/model/kinds/element.ts'
import { aspectConfigFor, aspectShortCode } from '#renderer/model/technology/aspectColumns.ts'

/** In the order in which a key explains them. */
const STATUSES: readonly AspectStatus[] = ['managed', 'partial', 'atRisk', 'none']

/** What the status marks on the cards of a board stand for. */
export function badgeLegend(diagram: StoredDiagram) {
  const columns = aspectConfigFor(diagram)
  return {
    columns: columns.map((column) => ({ code: aspectShortCode(column), label: column.label })),
    statuses: columns.length > 0 ? STATUSES : [],
  }
}
