import type { PeopleRepository } from '#renderer/model/repositories/peopleRepository.ts'
import type { Repositories, Settings, SettingsOwner } from '#renderer/model/repositories/repositories.ts'

type WithSettings = Pick<Repositories, 'settings'>

/** Whose settings: the organisation's, or those of a scope, which has an id of its own in each place. */
type Whose = 'organisation' | { readonly scope: readonly [from: string, into: string] }

/** Brings the people whom a folder lacks, and what was forgotten of the others. Answers how many there are. */
export async function copyPeople(from: PeopleRepository, into: PeopleRepository): Promise<number> {
  const { people, removed, distinct } = await from.list()
  const there = await into.list()
  const known = new Set(there.people.map(({ id }) => id))
  const coming = people.filter(({ id, state }) => !known.has(id) || state === 'forgotten')
  await into.bringIn(coming, removed, distinct)

  // Whom the folder has removed for good does not come back.
  const kept = new Set([...(await into.list()).people.map(({ id }) => id), ...there.removed])
  const missing = people.filter(({ id }) => !kept.has(id)).length
  if (missing > 0) throw new Error(`${missing} of ${people.length} did not keep`)
  return people.length
}

/** Only what the folder does not say for itself. */
export async function copySettings(from: WithSettings, into: WithSettings, whose: Whose): Promise<void> {
  const owner = (at: 0 | 1): SettingsOwner =>
    whose === 'organisation' ? { of: 'organisation' } : { of: 'scope', scope: whose.scope[at] }
  await copyMissing(into, owner(1), await from.settings.read(owner(0)))
}

/** Of what a person prefers, only who they are is about the work. */
export async function nameThePerson(from: WithSettings, into: WithSettings): Promise<void> {
  const { people } = await from.settings.read({ of: 'person' })
  await copyMissing(into, { of: 'person' }, people === undefined ? {} : { people })
}

async function copyMissing(
  { settings }: WithSettings,
  owner: SettingsOwner,
  wanted: Settings,
): Promise<void> {
  const held = await settings.read(owner)
  const missing = Object.entries(wanted).filter(([key]) => !Object.hasOwn(held, key))
  if (missing.length === 0) return
  await settings.write(owner, Object.fromEntries(missing))
  const now = await settings.read(owner)
  for (const [key] of missing)
    if (!Object.hasOwn(now, key)) throw new Error(`the setting ${key} did not keep`)
}
