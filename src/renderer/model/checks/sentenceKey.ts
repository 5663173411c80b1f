import type { CheckKey } from './checkCatalogue.ts'

/** What some checks say under a name that others know. */
const CHECK_LABEL: { readonly [Check in CheckKey]?: string } = {
  'check.unrealised': 'techRegister.unrealisedSentence',
}

/** What some checks say of a finding without a detail. */
const CHECK_LABEL_BARE: { readonly [Check in CheckKey]?: string } = {
  'check.accountability': 'check.accountabilityBare',
  'check.causeExplainsObservationBelow': 'check.causeExplainsObservationBelowBare',
}

/** What some checks say where they count one. */
const CHECK_LABEL_ONE: { readonly [Check in CheckKey]?: string } = {
  'check.impliedInterface': 'check.impliedInterfaceOne',
  'check.retiresWithDependants': 'check.retiresWithDependantsOne',
}

/** The text key of a finding's sentence: that of its check itself, where nothing else is said. */
export function sentenceKey(
  check: CheckKey,
  { count, detail }: { readonly count?: number; readonly detail?: string },
): string {
  return (
    (count === 1 && CHECK_LABEL_ONE[check]) ||
    (detail === undefined && CHECK_LABEL_BARE[check]) ||
    (CHECK_LABEL[check] ?? check)
  )
}
