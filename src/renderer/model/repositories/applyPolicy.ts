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
  // A clock that runs ahead would take names for good, so a day counts once it is over and somebody worked on it.
  const due = dueBy(today) && dueBy(earlier(today, await lastChangedBefore(scopes, today)))
  if (!due) return false

  const forget = new Set(due.forget)
  const nameless = people.filter(({ id }) => forget.has(id)).map((entry) => forgotten(entry, today))
  // All at once, since each write may be one of the whole register.
  await register.bringIn(nameless, due.remove)
  return true
}

const earlier = (one: string, other: string) => (one < other ? one : other)

/** The latest day on which somebody changed a scope; today does not count, and one that is still to come does. */
async function lastChangedBefore(scopes: Repositories['scopes'], today: string): Promise<string> {
  const { root } = await scopes.tree()
  const days = nodesOf(root).map(({ updatedAt = '' }) => dayOfMoment(Date.parse(updatedAt) || 0))
  return days.filter((day) => day !== today).reduce((latest, day) => (day > latest ? day : latest), '')
}
