import { forgotten } from './changePeople.ts'
import { dueOn, policyOf } from './namesPolicy.ts'
import type { Repositories } from './repositories.ts'

/** Forgets the names and removes the entries whose days have come; answers whether there were any. */
export async function applyPolicy(
  { people: register, settings }: Pick<Repositories, 'people' | 'settings'>,
  today: string,
): Promise<boolean> {
  const [{ people }, organisation] = await Promise.all([
    register.list(),
    settings.read({ of: 'organisation' }),
  ])
  const due = dueOn(people, policyOf(organisation), today)
  if (due.forget.length + due.remove.length === 0) return false

  const forget = new Set(due.forget)
  const nameless = people.filter(({ id }) => forget.has(id)).map((entry) => forgotten(entry, today))
  // All at once, since each write may be one of the whole register.
  await register.bringIn(nameless, due.remove)
  return true
}
