import { type Command, fieldEdit } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

import { LIST_OF, type OperatingKind } from '../operatingModel.ts'

const unitTypes = plainCommands('unitTypes')
const roles = plainCommands('roles')

/** The kinds that hold from one day to another, and are followed by others. */
export type DatedKind = Exclude<OperatingKind, 'responsibility'>

/** A text field of a record. Typing in one field is one step of undo. */
export function editText(
  kind: OperatingKind,
  id: string,
  field: 'description' | 'group' | 'name' | 'purpose' | 'short',
  text: string,
): Command {
  // Without a name a record could be found nowhere, so that is never taken away.
  const value = text === '' && field !== 'name' ? undefined : text
  return {
    ...plainCommands(LIST_OF[kind]).update(id, { [field]: value }),
    coalesce: fieldEdit(id, field),
  }
}

export function setManages({ id }: Role, manages: boolean): Command {
  return roles.update(id, { manages: manages || undefined })
}

export function setPlaceFlag({ id }: UnitType, field: 'spans' | 'top', isOn: boolean): Command {
  return unitTypes.update(id, { [field]: isOn || undefined })
}

export function setDay(kind: DatedKind, id: string, field: 'from' | 'until', day: string): Command {
  return plainCommands(LIST_OF[kind]).update(id, { [field]: day || undefined })
}

export function setSuccessors(kind: DatedKind, id: string, successors: readonly string[]): Command {
  const others = [...new Set(successors)].filter((each) => each !== id)
  return plainCommands(LIST_OF[kind]).update(id, { successors: others.length > 0 ? others : undefined })
}

export function setWithin({ id, within }: UnitType, other: string, isOn: boolean): Command {
  const others = within.filter((each) => each !== other)
  return unitTypes.update(id, { within: isOn ? [...others, other] : others })
}

/** The most applications that a unit of the type should own. */
export function setLimit({ id }: UnitType, limit: number | undefined): Command {
  return unitTypes.update(id, { limit: limit === undefined ? undefined : Math.max(0, Math.trunc(limit)) })
}

/** The group under which a responsibility is listed; the empty text for none. */
export function groupOf({ group = '' }: Responsibility): string {
  return group.trim()
}
