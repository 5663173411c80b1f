import { formatDay } from '#renderer/model/days/dayWords.ts'
import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import { isElementKind, kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { isRelationType, RELATION_LABEL } from '#renderer/model/kinds/relation.ts'
import { PLAN_STATUS_LABEL } from '#renderer/model/plans/planStatus.ts'
import type { SearchHit } from '#renderer/model/search/ranking.ts'
import type { SearchKind } from '#renderer/model/search/searchedRecords.ts'
import { isViewKind, type ViewKind } from '#shared/places/pages.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { PRINCIPLE_STATUS_WORD } from '../principles/principleWords.ts'
import { STATE_LABEL } from '../recordWords/causeWords.ts'
import { ARCHIVED_LABEL, IMPACT_LABEL } from '../recordWords/observationWords.ts'
import { OUTCOME_LABEL, PHASE_LABEL } from '../recordWords/solutionWords.ts'

export const KIND_LABEL: { readonly [Kind in SearchKind]: string } = {
  element: 'gsearch.kind.element',
  documentation: 'gsearch.kind.documentation',
  view: 'gsearch.kind.view',
  relation: 'gsearch.kind.relation',
  decision: 'gsearch.kind.decision',
  plan: 'gsearch.kind.plan',
  milestone: 'gsearch.kind.milestone',
  observation: 'gsearch.kind.observation',
  cause: 'gsearch.kind.cause',
  solution: 'gsearch.kind.solution',
  experiment: 'gsearch.kind.experiment',
  unitType: 'gsearch.kind.unitType',
  role: 'gsearch.kind.role',
  responsibility: 'gsearch.kind.responsibility',
  comment: 'gsearch.kind.comment',
  principle: 'gsearch.kind.principle',
  person: 'gsearch.kind.person',
}

const VIEW_LABEL: { readonly [Kind in ViewKind]: string } = {
  layer7: 'gsearch.view.layer7',
  container: 'gsearch.view.container',
  sheet: 'gsearch.view.sheet',
  map: 'gsearch.view.map',
  technology: 'gsearch.view.technology',
  drawing: 'gsearch.view.drawing',
  chart: 'gsearch.view.chart',
  conway: 'gsearch.view.conway',
}

/** A map for each kind, since what a record says of itself may come from a file. */
const STATUSES: { readonly [Kind in SearchKind]?: ReadonlyMap<string, string> } = {
  decision: new Map(Object.entries(STATUS_LABEL)),
  plan: new Map(Object.entries(PLAN_STATUS_LABEL)),
  observation: new Map(Object.entries({ ...IMPACT_LABEL, archived: ARCHIVED_LABEL })),
  cause: new Map(Object.entries(STATE_LABEL)),
  solution: new Map(Object.entries(PHASE_LABEL)),
  experiment: new Map(Object.entries(OUTCOME_LABEL)),
  principle: new Map(Object.entries(PRINCIPLE_STATUS_WORD)),
  person: new Map([
    ['active', 'gsearch.person.active'],
    ['left', 'gsearch.person.left'],
    ['forgotten', 'gsearch.person.forgotten'],
  ]),
}

/** How a record stands, or else what kind of its kind it is. */
export function chipOf({ kind, status, variant }: SearchHit, t: Translate): string | undefined {
  if (status !== undefined) {
    const label = STATUSES[kind]?.get(status)
    return label === undefined ? status : t(label)
  }
  if (isElementKind(variant)) return kindLabel(variant, t)
  if (isRelationType(variant)) return t(RELATION_LABEL[variant])
  return variant !== undefined && isViewKind(variant) ? t(VIEW_LABEL[variant]) : undefined
}

/** What a hit is called: a record without a title by what it is about, a comment by what it says. */
export function titleOf({ title, about, snippet }: SearchHit): string {
  return title || about.join(' → ') || snippet
}

/** A text with the days in it as people write them. */
export function readDays(text: string, language: Language): string {
  return text.replaceAll(/\b\d{4}-\d{2}-\d{2}\b/g, (day) => formatDay(day, language))
}
