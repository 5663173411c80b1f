import type { SaidLine } from '#renderer/model/kinds/reportingLine.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import type { CallArguments } from '../calls/call.ts'
import { daysPatch } from '../writes/daysPatch.ts'

type Asked = NonNullable<CallArguments<'role.update'>['reportsTo']>

interface Said {
  /** Where the lines stand in the arguments. */
  readonly place: string
  /** Only a slot may leave the role out: its holders then report as the units nest. */
  readonly mayNest?: boolean
}

/** What a role or a slot is to say of whom its holders report to. */
export function saidLinesArgument(
  asked: Asked | null | undefined,
  roles: readonly Role[],
  { place, mayNest = false }: Said,
): readonly SaidLine[] | AgentRefusal {
  const lines: SaidLine[] = []
  for (const [at, { roleId, within, ...line }] of (asked ?? []).entries()) {
    const wrong = (detail: string) => refused('agent.badArguments', `${place}[${at}]: ${detail}`)
    if (roleId && !roles.some(({ id }) => id === roleId)) {
      return refused('agent.unknownId', `${place}[${at}]: role ${roleId}`)
    }
    if (!roleId && !mayNest) return wrong("a role's line names the role reported to")
    const days = daysPatch(line)
    if ('refusal' in days) return days
    const kind = line.kind ?? 'solid'
    if (lines.some((other) => other.kind === kind))
      return wrong(`a second ${kind} line; at most one of each kind`)
    lines.push({ kind, ...given({ role: roleId || undefined, within: within || undefined, ...days }) })
  }
  return lines
}
