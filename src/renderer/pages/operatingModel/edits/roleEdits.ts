import type { Command } from '#renderer/model/commands/command.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { OperatingRule, OperatingRuleKind } from '#renderer/model/kinds/operatingRule.ts'
import type { SaidLine } from '#renderer/model/kinds/reportingLine.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { linesWith } from '#renderer/model/organisation/ownLines.ts'
import { lineSaidOf, linesSaid } from '#renderer/model/organisation/saidLines.ts'

import type { OperatingModel } from '../operatingModel.ts'
import { reporting, setSlots } from './slotEdits.ts'

const roles = plainCommands('roles')

export function setRoleReportsTo({ id }: Role, lines: readonly SaidLine[]): Command {
  return roles.update(id, { reportsTo: lines.length > 0 ? lines : undefined })
}

/** Says which role owns something, or with no role that nobody settled it; nothing where it says so already. */
export function setRule(
  rules: readonly OperatingRule[],
  kind: OperatingRuleKind,
  role: string | undefined,
): Command | undefined {
  const { add, remove, update } = plainCommands('operatingRules')
  const held = rules.find(({ id }) => id === kind)
  if (held?.role === role) return undefined
  if (role === undefined) return remove(kind)
  return held ? update(kind, { role }) : add({ id: kind, role })
}

/** Two lines that say the same on every day. */
export function sameLine(one: SaidLine, other: SaidLine): boolean {
  const isAlways = [one, other].every(({ from, until }) => from === undefined && until === undefined)
  return isAlways && one.role === other.role && one.within === other.within
}

/** Makes a line the role's own, and takes it from the slots that say just the same. */
export function moveLineToRole({ unitTypes }: OperatingModel, role: Role, line: SaidLine): Command {
  return transaction([
    setRoleReportsTo(role, linesWith(linesSaid(role.reportsTo), line.kind, line)),
    ...unitTypes.flatMap((type) => {
      const slots = type.slots.map((slot) => {
        const own = slot.role === role.id ? lineSaidOf(line.kind, slot) : undefined
        if (!own || !sameLine(own, line)) return slot
        return reporting(slot, linesWith(linesSaid(slot.reportsTo), line.kind))
      })
      return slots.some((slot, at) => slot !== type.slots[at]) ? [setSlots(type, slots)] : []
    }),
  ])
}
