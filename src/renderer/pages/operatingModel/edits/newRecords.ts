import type { Command } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'

import type { OperatingModel } from '../operatingModel.ts'

/** The command that adds a record, and the id that the record will have. */
export interface NewRecord {
  readonly id: string
  readonly command: Command
}

export type MakeId = (prefix: string) => string

/** It may sit at the top, since a type without any place could have no units. */
export function newUnitType(name: string, makeId: MakeId, model: OperatingModel): NewRecord {
  const id = freshId(makeId('ut'), model)
  return { id, command: plainCommands('unitTypes').add({ id, name, top: true, within: [], slots: [] }) }
}

export function newRole(name: string, makeId: MakeId, model: OperatingModel): NewRecord {
  const id = freshId(makeId('ro'), model)
  return { id, command: plainCommands('roles').add({ id, name, duties: [] }) }
}

export function newResponsibility(
  name: string,
  makeId: MakeId,
  model: OperatingModel,
  group = '',
): NewRecord {
  const id = freshId(makeId('rs'), model)
  const filed = group.trim()
  return {
    id,
    command: plainCommands('responsibilities').add({ id, name, ...(filed !== '' && { group: filed }) }),
  }
}

const freshId = (made: string, model: OperatingModel) => distinct(made, idsOf(model))

export function idsOf({ unitTypes, roles, responsibilities }: OperatingModel): ReadonlySet<string> {
  return new Set([...unitTypes, ...roles, ...responsibilities].map(({ id }) => id))
}

/** The id, numbered until nobody has it. */
export function distinct(id: string, taken: ReadonlySet<string>): string {
  let free = id
  for (let number = 2; taken.has(free); number += 1) free = `${id}-${number}`
  return free
}
