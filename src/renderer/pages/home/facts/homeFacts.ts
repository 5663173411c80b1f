import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import { findingWords } from '#renderer/model/findings/findingWords.ts'
import { PLAN_STATUS_LABEL } from '#renderer/model/plans/planStatus.ts'
import { STATE_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { standingAlone } from '#shared/words/labelForms.ts'
import type { Language } from '#shared/words/languages.ts'
import { plural } from '#shared/words/translate.ts'

import type { OrganisationPages } from './organisationPages.ts'
import { joined, tallyLine } from './tally.ts'

/** `below` counts what the scopes under the home keep. */
export function observationsFact(
  { observations }: Pick<OrganisationPages, 'observations'>,
  below: number,
  t: Translate,
  language: Language,
): string {
  const { total, bright, causes, roots, covered, solutions } = observations
  const said = (one: string, other: string, count: number) => count > 0 && plural(t, { one, other }, count)
  const facts = [
    said('org.observationsOne', 'org.observationsOther', total),
    said('org.brightOne', 'org.brightOther', bright),
    tallyLine(STATE_LABEL, causes, t),
    solutions === 0
      ? said('org.rootCausesOne', 'org.rootCausesOther', roots)
      : roots > 0 &&
        plural(t, { one: 'solution.coverageOne', other: 'solution.coverageOther' }, roots, {
          count: covered,
          total: roots,
        }),
    said('org.localBelowOne', 'org.localBelowOther', below),
  ]
  return standingAlone(facts.filter(Boolean).join(', '), language)
}

export function decisionsFact(
  { decisions }: Pick<OrganisationPages, 'decisions'>,
  t: Translate,
  language: Language,
): string {
  return standingAlone(tallyLine(STATUS_LABEL, decisions.statuses, t), language)
}

/** `initiatives` counts what the scopes under the home plan. */
export function roadmapFact(
  { roadmap }: Pick<OrganisationPages, 'roadmap'>,
  initiatives: number,
  t: Translate,
  language: Language,
): string {
  const { statuses, finding } = roadmap
  const planned = [
    statuses.length > 0 && plural(t, { one: 'org.plansOne', other: 'org.plansOther' }, statuses.length),
    tallyLine(PLAN_STATUS_LABEL, statuses, t),
    initiatives > 0 && plural(t, { one: 'org.initiativesOne', other: 'org.initiativesOther' }, initiatives),
  ]
  return joined(planned.filter(Boolean).join(', '), finding && findingWords(finding, t, language))
}
