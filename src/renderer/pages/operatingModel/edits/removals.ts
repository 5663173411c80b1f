import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { type Patch, replacement } from '#renderer/model/commands/recordChanges.ts'
import { linesSaid } from '#renderer/model/organisation/saidLines.ts'

import type { OperatingItem, OperatingModel } from '../operatingModel.ts'
import { reporting } from './slotEdits.ts'

const unitTypes = plainCommands('unitTypes')
const roles = plainCommands('roles')
const responsibilities = plainCommands('responsibilities')

const REMOVE = {
  unitType: removeUnitType,
  role: removeRole,
  responsibility: removeResponsibility,
} as const

/** Takes a record out with all that the operating model says of it, as one step. */
export function removeItem(model: OperatingModel, { kind, item }: OperatingItem): Command {
  return transaction(REMOVE[kind](model, item.id))
}

function removeUnitType(model: OperatingModel, id: string): Command[] {
  return [
    unitTypes.remove(id),
    ...changes(model.unitTypes, id, unitTypes.update, ({ within, successors }) => ({
      within: without(within, id),
      successors: withoutSuccessor(successors, id),
    })),
  ]
}

/** What units and holders say for themselves stays: it is theirs, and checks tell of it. */
function removeRole(model: OperatingModel, id: string): Command[] {
  const isLeft = (line: { readonly role?: string }) => line.role !== id
  return [
    roles.remove(id),
    ...changes(model.roles, id, roles.update, ({ reportsTo, successors }) => {
      const lines = linesSaid(reportsTo)
      const left = lines.filter(isLeft)
      return {
        ...(left.length < lines.length && { reportsTo: left.length > 0 ? left : undefined }),
        successors: withoutSuccessor(successors, id),
      }
    }),
    ...changes(model.unitTypes, id, unitTypes.update, ({ slots }) => ({
      slots: slots
        .filter(({ role }) => role !== id)
        .map((slot) => reporting(slot, linesSaid(slot.reportsTo).filter(isLeft))),
    })),
    ...model.operatingRules
      .filter(({ role }) => role === id)
      .map((rule) => plainCommands('operatingRules').remove(rule.id)),
  ]
}

function removeResponsibility(model: OperatingModel, id: string): Command[] {
  return [
    responsibilities.remove(id),
    ...changes(model.roles, id, roles.update, ({ duties }) => ({
      duties: duties.filter(({ responsibility }) => responsibility !== id),
    })),
  ]
}

/** One update for each other record that the removal changes. */
function changes<R extends { readonly id: string }>(
  records: readonly R[],
  removed: string,
  update: (id: string, patch: Patch<R>) => Command,
  patchOf: (record: R) => Patch<R>,
): Command[] {
  return records.flatMap((record) => {
    const patch = replacement(record, { ...record, ...patchOf(record) } as R)
    return record.id === removed || Object.keys(patch).length === 0 ? [] : [update(record.id, patch)]
  })
}

const without = (ids: readonly string[], id: string) => ids.filter((each) => each !== id)

function withoutSuccessor(successors: readonly string[] | undefined, id: string) {
  const left = without(successors ?? [], id)
  return left.length > 0 ? left : undefined
}
