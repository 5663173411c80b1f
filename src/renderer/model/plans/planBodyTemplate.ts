import type { Translate } from '#shared/words/interpolate.ts'

import { businessCaseTemplate } from './businessCaseTemplate.ts'

/** The text of a new plan: its headings, and a business case to fill in. */
export function planBodyTemplate(t: Translate): string {
  return [
    heading(t('plan.tplGoal')),
    heading(t('plan.tplApproach')),
    heading(t('plan.tplPhases')),
    `${heading(t('plan.tplBusinessCase'))}\n${businessCaseTemplate()}\n`,
    heading(t('plan.tplRisks')),
    heading(t('plan.tplRollback')),
  ].join('\n')
}

const heading = (text: string) => `## ${text}\n`
