import type { Translate } from '#shared/words/interpolate.ts'

import type { Cause } from '../kinds/cause.ts'
import type { Observation } from '../kinds/observation.ts'
import { isDay } from '../kinds/storedDays.ts'
import { isRootCause } from './causes.ts'
import { distinctIds } from './observations.ts'
import type { MergedCause, MergedObservation } from './planMerge.ts'

/** What a merge form starts from: the survivor's own words, with what all records are about and the first day. */
export function observationDefaults(
  survivor: Observation,
  absorbed: readonly Observation[],
): MergedObservation {
  const { title, where, by, impact, body } = survivor
  const records = [survivor, ...absorbed]
  const [first = survivor.date] = records
    .map(({ date }) => date)
    .filter(isDay)
    .toSorted()
  return {
    title,
    ...(where !== undefined && { where }),
    about: distinctIds(records.flatMap(({ about = [] }) => about)) ?? [],
    ...(by !== undefined && { by }),
    impact,
    date: first,
    body,
  }
}

export function causeDefaults(survivor: Cause): MergedCause {
  const { title, state, body } = survivor
  return { title, state, root: isRootCause(survivor), body }
}

export interface OtherDescription {
  readonly label: string
  /** By name, when the record lives in another scope. */
  readonly scope?: string | undefined
  readonly body: string
}

/** Adds to the survivor's text what the others say, each under a heading that tells where it came from. */
export function withMergedDescriptions(
  body: string,
  others: readonly OtherDescription[],
  t: Translate,
): string {
  const added = others
    .filter((other) => other.body.trim() !== '')
    .flatMap(({ label, scope, body: text }) => {
      const heading =
        scope === undefined
          ? t('observation.mergedFromHeading', { label })
          : t('observation.mergedFromHeadingScope', { label, scope })
      return [`## ${heading}`, text.trim()]
    })
  const own = body.trimEnd()
  return `${[...(own === '' ? [] : [own]), ...added].join('\n\n')}\n`
}
