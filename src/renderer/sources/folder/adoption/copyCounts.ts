import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import { isFlow } from '#renderer/model/elements/landings.ts'
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import type { RecordListName } from '#renderer/model/kinds/recordLists.ts'
import type { ScopeState } from '#renderer/model/repositories/repositories.ts'
import { diagramKind } from '#shared/places/pages.ts'

const VIEW_COUNTS = {
  layer7: 'boards',
  container: 'boards',
  sheet: 'sheets',
  drawing: 'drawings',
  map: 'views',
  technology: 'views',
  chart: 'views',
  conway: 'views',
} as const satisfies Record<DiagramKind, string>

const LIST_COUNTS = {
  elements: 'elements',
  decisions: 'decisions',
  transitions: 'plans',
  observations: 'observations',
  causes: 'causes',
  solutions: 'solutions',
  experiments: 'experiments',
  principles: 'principles',
  evaluations: 'evaluations',
  comments: 'comments',
  assignments: 'assignments',
  unitTypes: 'operating',
  roles: 'operating',
  responsibilities: 'operating',
  operatingRules: 'operating',
  citations: 'other',
  checkMarks: 'other',
} as const satisfies Record<Exclude<RecordListName, 'diagrams' | 'relations'>, string>

/** In the order in which a person reads them. */
export const COUNTED = [
  'scopes',
  'boards',
  'sheets',
  'views',
  'drawings',
  'elements',
  'connections',
  'decisions',
  'plans',
  'observations',
  'causes',
  'solutions',
  'experiments',
  'principles',
  'evaluations',
  'comments',
  'assignments',
  'operating',
  'pictures',
  'other',
  'people',
] as const

export type CopyCounts = Readonly<Partial<Record<(typeof COUNTED)[number], number>>>

/** What one scope holds. */
export function copyCountsOf({ model, images }: ScopeState): CopyCounts {
  const counted: (typeof COUNTED)[number][] = [
    ...model.diagrams.map(({ kind }) => VIEW_COUNTS[diagramKind(kind)]),
    ...model.relations.map((line) => (isFlow(line) && line.refines === undefined ? 'connections' : 'other')),
  ]
  for (const [list, count] of Object.entries(LIST_COUNTS)) {
    counted.push(...(model[list as keyof typeof LIST_COUNTS] ?? []).map(() => count))
  }
  const pictures = images.length + new Set(drawingPictureAddresses(model.diagrams)).size
  return counted.reduce(oneMore, { scopes: 1, ...(pictures > 0 && { pictures }) } as CopyCounts)
}

export function sumOf(one: CopyCounts, other: CopyCounts): CopyCounts {
  return Object.fromEntries(
    COUNTED.flatMap((what) => {
      const count = (one[what] ?? 0) + (other[what] ?? 0)
      return count > 0 ? [[what, count]] : []
    }),
  )
}

const oneMore = (counts: CopyCounts, what: (typeof COUNTED)[number]) => ({
  ...counts,
  [what]: (counts[what] ?? 0) + 1,
})
