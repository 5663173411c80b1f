import type { Command } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { Raci, Role } from '#renderer/model/kinds/role.ts'
import { dutiesWith, dutyOf, nextRaci, type SaidOfDuty } from '#renderer/model/organisation/duties.ts'

/** The part of a role in a responsibility; without a letter it has none. */
export function setRaci(
  { id, duties }: Role,
  responsibility: string,
  letter: Raci | undefined,
  said?: SaidOfDuty,
): Command {
  return plainCommands('roles').update(id, { duties: dutiesWith(duties, responsibility, letter, said) })
}

/** The next letter, and none after the last. What was noted of where a letter was read is never cycled away. */
export function cycleRaci(role: Role, responsibility: string): Command {
  const duty = dutyOf(role, responsibility)
  const next = nextRaci(duty?.raci)
  return setRaci(role, responsibility, next ?? (duty?.source === undefined ? undefined : nextRaci()))
}
