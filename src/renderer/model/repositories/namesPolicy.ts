import { addDays } from '../kinds/storedDays.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { isRedirect, type RegisterEntry } from '../people/registerEntry.ts'
import type { Settings } from './repositories.ts'

export const AGENT_SEES = ['names', 'pseudonyms'] as const

/** How long the register keeps the names of people who left, and what agents are told of anybody. */
export interface NamesPolicy {
  /** The days after somebody's last day until their name is forgotten. */
  readonly keepNameDays: number
  /** The days after that until the entry is removed. */
  readonly removeAfterDays: number
  readonly agentsSee: (typeof AGENT_SEES)[number]
}

export const DEFAULT_POLICY: NamesPolicy = { keepNameDays: 365, removeAfterDays: 730, agentsSee: 'names' }

/** While nobody can read what the organisation has said, which may be that agents see no names. */
export const UNREAD_POLICY: NamesPolicy = { ...DEFAULT_POLICY, agentsSee: 'pseudonyms' }

/** Where the organisation's settings keep it. */
const POLICY_KEY = 'people'

export function policyOf(settings: Settings): NamesPolicy {
  return { ...DEFAULT_POLICY, ...saidIn(settings[POLICY_KEY]) }
}

/** What to write into the organisation's settings. */
export function policyPatch(change: Partial<NamesPolicy>): Settings {
  return { [POLICY_KEY]: saidIn(change) }
}

/** The fields that a policy names; a count of days that is none becomes the default. */
function saidIn(value: unknown): Partial<NamesPolicy> {
  if (!isPlainRecord(value)) return {}
  const { keepNameDays, removeAfterDays } = value
  const agentsSee = AGENT_SEES.find((each) => each === value.agentsSee)
  return {
    ...(keepNameDays !== undefined && {
      keepNameDays: countOfDays(keepNameDays) ?? DEFAULT_POLICY.keepNameDays,
    }),
    ...(removeAfterDays !== undefined && {
      removeAfterDays: countOfDays(removeAfterDays) ?? DEFAULT_POLICY.removeAfterDays,
    }),
    ...(agentsSee && { agentsSee }),
  }
}

function countOfDays(value: unknown): number | undefined {
  return Number.isInteger(value) && (value as number) >= 0 ? (value as number) : undefined
}

/** The day from which the name of somebody who left is to be forgotten. */
export function forgetDay(entry: RegisterEntry, { keepNameDays }: NamesPolicy): string | undefined {
  const { state, leftOn } = entry
  return state === 'left' && leftOn && !isRedirect(entry) ? addDays(leftOn, keepNameDays) : undefined
}

/** The day from which the entry of somebody forgotten is to be removed. */
export function removeDay(entry: RegisterEntry, { removeAfterDays }: NamesPolicy): string | undefined {
  const { state, forgottenOn } = entry
  return state === 'forgotten' && forgottenOn && !isRedirect(entry)
    ? addDays(forgottenOn, removeAfterDays)
    : undefined
}

/** The ids of those whose day has come. */
export function dueOn(
  people: readonly RegisterEntry[],
  policy: NamesPolicy,
  today: string,
): { readonly forget: readonly string[]; readonly remove: readonly string[] } {
  const due = (dayOf: typeof forgetDay) =>
    people.filter((entry) => (dayOf(entry, policy) ?? '9999') <= today).map(({ id }) => id)
  return { forget: due(forgetDay), remove: due(removeDay) }
}
