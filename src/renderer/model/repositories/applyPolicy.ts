import { forgetPerson } from './leavePerson.ts'
import { dueOn, policyOf } from './namesPolicy.ts'
import type { Repositories } from './repositories.ts'
import type { Consequence } from './stepsForEachScope.ts'

/** Forgets the names and removes the entries whose days have come; answers whether there were any. */
export async function applyPolicy(
  { people: register, settings }: Pick<Repositories, 'people' | 'settings'>,
  consequences: readonly Consequence[],
  today: string,
): Promise<boolean> {
  const [{ people }, organisation] = await Promise.all([
    register.list(),
    settings.read({ of: 'organisation' }),
  ])
  const { forget, remove } = dueOn(people, policyOf(organisation), today)
  for (const id of forget) await forgetPerson(register, consequences, id, today)
  for (const id of remove) await register.remove(id)
  return forget.length + remove.length > 0
}
