/*
 * Settles which groups a principle is filed under, and replaces the list of groups of the scope.
 * filedUnder takes names and adds groups that are lacking, while setGroups takes the full list and
 * drops the groups it leaves out. Both keep the id of a group they recognise, so principles stay
 * filed under it.
 */
import { transaction } from '#renderer/model/commands/command.ts'
import type { PrincipleGroup } from '#renderer/model/kinds/principle.ts'
import { withNewGroups } from '#renderer/model/principles/principleDraft.ts'
import { groupsAre, groupsReplaced } from '#renderer/model/principles/principleGroups.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'

/** The ids of the groups that are named, with the command that makes those that the scope lacks. */
export function filedUnder(names: readonly string[], { model, makeId }: WriteView) {
  const said = names.map((name) => name.trim())
  if (said.includes('')) return wrong('a group is named, not blank')
  const { principleGroups: held = [] } = model
  const { groups, ids } = withNewGroups(held, { groups: [], newGroups: said }, makeId)
  // A longer list means that some group was made. The command carries the full list, old groups
  // included, and is left out when all were there.
  return { ids, commands: groups.length > held.length ? [groupsAre(groups)] : [] }
}

/** The list becomes all the groups that the scope has. */
export function setGroups(
  { groups: asked }: CallArguments<'principleGroups.set'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { model } = view
  const { principleGroups: held = [] } = model
  const groups: PrincipleGroup[] = []
  for (const said of asked ?? []) {
    // Each entry is checked against those accepted before it, so groups has to grow as the loop
    // runs.
    const group = groupOf(said, held, groups, view)
    if ('refusal' in group) return group
    groups.push(group)
  }
  // Compared by id, so a renamed group is not counted as removed.
  const removed = held.filter(({ id }) => !groups.some((group) => group.id === id)).map(({ name }) => name)
  const commands = groupsReplaced(model, groups)
  // Relies on groupsReplaced putting the command for the groups first and those for the principles
  // after it.
  const takenOff = commands.slice(1).map(({ id }) => id)
  return prepared(transaction(commands), { groups, removed, ...(takenOff.length > 0 && { takenOff }) })
}

type Said = NonNullable<CallArguments<'principleGroups.set'>['groups']>[number]

function groupOf(
  said: Said,
  held: readonly PrincipleGroup[],
  listed: readonly PrincipleGroup[],
  { makeId }: WriteView,
): PrincipleGroup | AgentRefusal {
  const name = said.name?.trim()
  if (!name) return wrong('every group needs a name')
  const isCalled = (group: PrincipleGroup) => group.name.toLowerCase() === name.toLowerCase()
  if (listed.some(isCalled)) return wrong(`group "${name}" is listed twice`)
  // A given id decides, so its name may be new; without one, a held group of that name is taken
  // over.
  const group = said.id ? held.find(({ id }) => id === said.id) : held.find(isCalled)
  if (said.id && !group) return refused('agent.unknownId', `group ${said.id}`)
  // Catches what the names miss: with g1 held as "Build", { id: "g1", name: "Make" } and then {
  // name: "Build" } both lead to g1.
  if (group && listed.some(({ id }) => id === group.id)) return wrong(`group ${group.id} is listed twice`)
  // Left out, the description stays; null or blank removes it.
  const description = said.description === undefined ? group?.description : said.description?.trim()
  return { id: group?.id ?? makeId('pg'), name, ...(description && { description }) }
}
