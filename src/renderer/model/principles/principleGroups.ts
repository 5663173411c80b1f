/*
 * Makes the commands that replace a project's principle groups: first the new list, then an update
 * for each principle filed under a group that is no longer in it.
 */
import type { Command } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import type { PrincipleGroup } from '../kinds/principle.ts'
import { type Model, principleList } from '../kinds/workingModel.ts'

export function groupsAre(principleGroups: readonly PrincipleGroup[]): Command {
  return { type: 'project.settings', patch: { principleGroups } }
}

/** The groups as they are to stand; principles leave those that are no longer there. */
export function groupsReplaced(model: Model, groups: readonly PrincipleGroup[]): readonly Command[] {
  const kept = new Set(groups.map(({ id }) => id))
  // With "h" kept and "g" gone, a principle in both is updated to ["h"]; one without groups needs
  // no command.
  const leaving = principleList(model).flatMap(({ id, groups: filed }) =>
    filed.every((group) => kept.has(group))
      ? []
      : plainCommands('principles').update(id, { groups: filed.filter((group) => kept.has(group)) }),
  )
  return [groupsAre(groups), ...leaving]
}
