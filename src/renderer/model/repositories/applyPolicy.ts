import { dayOfMoment } from '../kinds/storedDays.ts'
import { forgotten } from './changePeople.ts'
import { dueOn, policyOf } from './namesPolicy.ts'
import { nodesOf } from './readScopes.ts'
import type { Repositories } from './repositories.ts'

/** Forgets the names and removes the entries whose days have come; answers whether there were any. */
export async function applyPolicy(
  { people: register, scopes, settings }: Pick<Repositories, 'people' | 'scopes' | 'settings'>,
  today: string,
): Promise<boolean> {
  const [{ people }, organisation] = await Promise.all([
    register.list(),
    settings.read({ of: 'organisation' }),
  ])
  const dueBy = (day: string) => {
    const due = dueOn(people, policyOf(organisation), day)
    return due.forget.length + due.remove.length > 0 ? due : undefined
  }
  // A clock that runs ahead would take names for good, so a day counts once somebody has changed something on it.
  const due = dueBy(today) && dueBy(earlier(today, await lastChangedOn(scopes)))
  if (!due) return false

  const forget = new Set(due.forget)
  const nameless = people.filter(({ id }) => forget.has(id)).map((entry) => forgotten(entry, today))
  // All at once, since each write may be one of the whole register.
  await register.bringIn(nameless, due.remove)
  return true
}

const earlier = (one: string, other: string) => (one < other ? one : other)

/** The day of the latest change to any scope. */
async function lastChangedOn(scopes: Repositories['scopes']): Promise<string> {
  const { root } = await scopes.tree()
  const moments = nodesOf(root).map(({ updatedAt = '' }) => Date.parse(updatedAt) || 0)
  return dayOfMoment(moments.reduce((latest, each) => Math.max(latest, each), 0))
}
