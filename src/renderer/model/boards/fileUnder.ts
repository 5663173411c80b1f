import type { Command } from '../commands/command.ts'
import type { Member, StoredDiagram } from '../kinds/diagram.ts'

/**
 * Files cards under a group; without one they belong to none. Says nothing of where the cards stand, so that somebody
 * else may move them at the same time.
 */
export function fileUnder(
  diagram: StoredDiagram,
  elementIds: readonly string[],
  group?: string,
): readonly Command[] {
  const asked = new Set(elementIds)
  const members = diagram.members
    .filter((member) => asked.has(member.id) && member.group !== group)
    .map(({ group: _group, ...member }): Member => ({ ...member, ...(group !== undefined && { group }) }))
  return members.length > 0 ? [{ type: 'member.set', diagramId: diagram.id, members }] : []
}

/** The cards of a group that goes stay on the board. */
export function groupRemovalCommands(
  diagram: StoredDiagram,
  groupIds: readonly string[],
): readonly Command[] {
  const filed = diagram.members.filter(({ group }) => group !== undefined && groupIds.includes(group))
  return [
    { type: 'group.remove', diagramId: diagram.id, groupIds },
    ...fileUnder(
      diagram,
      filed.map(({ id }) => id),
    ),
  ]
}
