import type { ScopeContent } from './scopeContent.ts'

/** How many board names are said. */
const VIEW_NAMES_SAID = 5

/** What a scope holds, counted by kind. */
export interface ScopeHoldings {
  readonly views: number
  readonly viewNames: readonly string[]
  readonly elements: number
  readonly relations: number
  readonly decisions: number
  readonly plans: number
  readonly observations: number
  readonly causes: number
  readonly solutions: number
  readonly experiments: number
  readonly assignments: number
  readonly comments: number
  readonly marks: number
  readonly operatingModel: number
  readonly principles: number
  readonly citations: number
  readonly evaluations: number
  readonly pictures: number
}

export function holdsOf({ model, images, logoLibrary = [] }: ScopeContent): ScopeHoldings {
  const count = (...lists: readonly (readonly unknown[] | undefined)[]) =>
    lists.flatMap((list) => list ?? []).length
  return {
    views: model.diagrams.length,
    viewNames: model.diagrams.slice(0, VIEW_NAMES_SAID).map(({ name }) => name),
    elements: count(model.elements),
    relations: count(model.relations),
    decisions: count(model.decisions),
    plans: count(model.transitions),
    observations: count(model.observations),
    causes: count(model.causes),
    solutions: count(model.solutions),
    experiments: count(model.experiments),
    assignments: count(model.assignments),
    comments: count(model.comments),
    marks: count(model.checkMarks),
    operatingModel: count(
      model.unitTypes,
      model.roles,
      model.responsibilities,
      model.operatingRules,
      model.aspectScales,
    ),
    principles: count(model.principles),
    citations: count(model.citations),
    evaluations: count(model.evaluations),
    pictures: count(images, logoLibrary),
  }
}

/** The counts of all that it holds anything of. */
export function countsHeld(holds: ScopeHoldings): readonly (readonly [kind: string, count: number])[] {
  return Object.entries(holds).flatMap(([kind, count]) =>
    typeof count === 'number' && count > 0 ? [[kind, count] as const] : [],
  )
}
