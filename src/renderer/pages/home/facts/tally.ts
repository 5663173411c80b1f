import type { Translate } from '#shared/words/interpolate.ts'
import { stateInSentence } from '#shared/words/labelForms.ts'

/** How many records have each status, such as "2 proposed, 11 accepted", in the order of the labels. */
export function tallyLine<Status extends string>(
  labels: { readonly [S in Status]: string },
  statuses: readonly Status[],
  t: Translate,
): string {
  return (Object.keys(labels) as Status[])
    .map((status) => ({ status, count: statuses.filter((each) => each === status).length }))
    .filter(({ count }) => count > 0)
    .map(({ status, count }) => t('org.statusCount', { count, status: stateInSentence(t(labels[status])) }))
    .join(', ')
}

export const joined = (...parts: readonly (string | false | undefined)[]): string =>
  parts.filter(Boolean).join('. ')
