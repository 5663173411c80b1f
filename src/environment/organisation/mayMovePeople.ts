import type { Command } from '#renderer/model/commands/command.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { managedReach, onlyPeopleIn } from '#renderer/model/people/managedReach.ts'
import { registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import { modelsOf } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'

/** Whether these commands change no more than the roles of people whom somebody manages: no other right is needed. */
export async function mayMovePeople(
  { person }: HostedPerson,
  commands: readonly Command[],
  model: StoredModel,
  { index, people }: Pick<Repositories, 'index' | 'people'>,
): Promise<boolean> {
  if (person === undefined) return false
  const register = registerOf((await people.list()).people)
  const canonical = (id: string) => resolvePerson(id, register)?.id ?? id
  const organisation = indexScopes(modelsOf(await index.read())).organisation()
  const reach = managedReach(organisation, canonical(person), today(), canonical)
  return reach !== undefined && onlyPeopleIn(fromArrays(model), commands, reach)
}
