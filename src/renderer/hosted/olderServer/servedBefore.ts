import type { Command } from '#renderer/model/commands/command.ts'
import { KINDS } from '#renderer/model/kinds/recordLists.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import type { SpokenVersions } from '#shared/protocol/protocolVersions.ts'

/** Something that an older server knows nothing of. */
export interface Lack {
  readonly what: LackName
  /** Whether a command states it. Absent where it is nothing that a command could carry. */
  readonly carriedBy?: (command: Command) => boolean
}

export type LackName =
  | 'agent.operatingModel'
  | 'agent.scripts'
  | 'duty.alsoResponsible'
  | 'duty.certainty'
  | 'duty.source'
  | 'observation.about'
  | 'role.description'

export interface OlderServer extends SpokenVersions {
  readonly lacks: readonly Lack[]
}

/** The older servers that this build still works with, the oldest first, each with what came right after it. */
export const SERVED_BEFORE: readonly OlderServer[] = [
  {
    generation: 14,
    folderFormat: 17,
    lacks: [
      { what: 'observation.about', carriedBy: states('observations', (said) => holds(said, 'about')) },
      { what: 'agent.scripts' },
    ],
  },
  {
    generation: 15,
    folderFormat: 18,
    lacks: [
      { what: 'role.description', carriedBy: states('roles', (said) => holds(said, 'description')) },
      { what: 'duty.alsoResponsible', carriedBy: statesDuty('alsoResponsible') },
      { what: 'duty.certainty', carriedBy: statesDuty('certainty') },
      { what: 'duty.source', carriedBy: statesDuty('source') },
      { what: 'agent.operatingModel' },
    ],
  },
]

function statesDuty(field: string) {
  return states('roles', (role) => {
    const duties = isPlainRecord(role) ? role.duties : undefined
    return Array.isArray(duties) && duties.some((duty) => holds(duty, field))
  })
}

function states(list: StatedList, test: (said: unknown) => boolean) {
  return (command: Command) => saidBy(command, list).some(test)
}

type StatedList = 'observations' | 'roles'

/** The records of a list that a command states, whole or as patches. */
function saidBy(command: Command, list: StatedList): readonly unknown[] {
  const { kind, commands } = KINDS[list]
  if (command.type === `${kind}.add`) return [command[commands.payload]]
  if (command.type === `${kind}.update`) return [command.patch]
  if (command.type === 'transaction' || command.type === 'restore') {
    if (!Array.isArray(command.commands)) return []
    return command.commands.filter(isPlainRecord).flatMap((inner) => saidBy(inner as Command, list))
  }
  if (command.type !== 'scope.replace' || !isPlainRecord(command.content)) return []
  const { model } = command.content
  const records = isPlainRecord(model) ? model[list] : undefined
  return Array.isArray(records) ? records : Object.values(records ?? {})
}

const holds = (record: unknown, field: string) =>
  isPlainRecord(record) && record[field] !== undefined && record[field] !== null
