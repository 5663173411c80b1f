import { diagramKind, viewPage } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'

import type { SearchEntry } from './recordIndex.ts'
import type { SearchKind } from './searchedRecords.ts'

/** A place in the scope that keeps the record. */
export type ShownAt = Omit<Place, 'scope'>

type Shown = Pick<SearchEntry, 'kind' | 'record'>

/** The pages of records that have one of their own. */
export const PAGE_OF_KIND: { readonly [Kind in SearchKind]?: Pick<ShownAt, 'page' | 'tab'> } = {
  documentation: { page: 'document' },
  decision: { page: 'decisions' },
  plan: { page: 'plan' },
  milestone: { page: 'plan', tab: 'milestones' },
  observation: { page: 'observations', tab: 'register' },
  cause: { page: 'observations', tab: 'analysis' },
  solution: { page: 'observations', tab: 'solutions' },
  experiment: { page: 'observations', tab: 'solutions' },
  unitType: { page: 'operating', tab: 'structure' },
  role: { page: 'operating', tab: 'roles' },
  responsibility: { page: 'operating', tab: 'responsibilities' },
  principle: { page: 'principles' },
  person: { page: 'people' },
}

/** Comments stand beside what they are about. */
const COMMENTED: ReadonlyMap<string, ShownAt> = new Map([
  ['element', { page: 'element', field: 'comments' }],
  ['decision', { page: 'decisions' }],
  ['transition', { page: 'plan', tab: 'comments' }],
  ['observation', { page: 'observations' }],
  ['cause', { page: 'observations' }],
  ['solution', { page: 'observations' }],
  ['experiment', { page: 'observations' }],
  ['principle', { page: 'principles' }],
])

/** Where a found record is shown. `holds` tells which elements its scope knows. */
export function shownAt({ kind, record }: Shown, holds: (element: string) => boolean): ShownAt {
  const { id, about = [], commentOn, variant = '' } = record
  if (kind === 'view') return { page: viewPage(diagramKind(variant)), id }
  // A line shows at whichever of its ends the scope holds.
  if (kind === 'relation') return { page: 'element', id: about.find(holds) ?? id, line: id }
  if (commentOn) {
    return { page: 'element', ...COMMENTED.get(commentOn.kind), id: commentOn.id, comment: id }
  }
  return { page: 'element', ...PAGE_OF_KIND[kind], id }
}
