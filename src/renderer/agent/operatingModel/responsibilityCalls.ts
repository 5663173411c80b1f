/*
 * Prepares the adding, changing and removing of responsibilities. Adding and changing read the
 * optional fields through fieldsOf, apply them with patched and describe the resulting record, so
 * the answer shows what will stand once the command is applied. Removing also reaches into the
 * roles, whose duties refer to a responsibility by its id.
 */
import { transaction } from '#renderer/model/commands/command.ts'
import { type Patch, patched } from '#renderer/model/commands/recordChanges.ts'
import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import { dutiesWith, dutyOf } from '#renderer/model/organisation/duties.ts'
import type { AgentAnswer, AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import { nameArgument, orderPatch, textPatch } from '../calls/argumentReaders.ts'
import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import type { OperatingModel } from '../writes/operatingModelSeen.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { responsibilityLine } from './modelLines.ts'
import { operatingId, ofOrganisation } from './ofOrganisation.ts'

export const responsibilityCalls = {
  'responsibility.add': ofOrganisation(addResponsibility),
  'responsibility.remove': ofOrganisation(removeResponsibility),
  'responsibility.update': ofOrganisation(updateResponsibility),
} satisfies Calls

function addResponsibility(
  args: CallArguments<'responsibility.add'>,
  operating: OperatingModel,
  view: WriteView,
): Prepared | AgentAnswer {
  const name = nameArgument(args.name)
  // What is not a string here is a refusal, and it is returned as the answer.
  if (typeof name !== 'string') return name
  const id = operatingId('rs', operating, view)
  // The fields are laid over a bare record, and the command carries the finished record instead of
  // a patch.
  const { record: responsibility } = patched<Responsibility>({ id, name }, fieldsOf(args))
  return prepared(
    { type: 'responsibility.add', responsibility },
    responsibilityLine(responsibility, operating),
  )
}

function updateResponsibility(
  { id, ...args }: CallArguments<'responsibility.update'>,
  operating: OperatingModel,
): Prepared | AgentAnswer {
  const held = responsibilityNamed(id, operating)
  if ('refusal' in held) return held
  // A missing or null name leaves the held one alone. Only a string is read, so an object here can
  // only be a refusal.
  const name = typeof args.name === 'string' ? nameArgument(args.name) : undefined
  if (typeof name === 'object') return name
  const patch = { ...(name && { name }), ...fieldsOf(args) }
  return prepared(
    { type: 'responsibility.update', id, patch },
    responsibilityLine(patched(held, patch).record, operating),
  )
}

/** No role keeps a part in what is gone. */
function removeResponsibility(
  { id }: CallArguments<'responsibility.remove'>,
  operating: OperatingModel,
): Prepared | AgentAnswer {
  const held = responsibilityNamed(id, operating)
  if ('refusal' in held) return held
  // Roles without a part in it are left out, so they get no update.
  const parts = operating.roles.flatMap((role) => {
    const duty = dutyOf(role, held.id)
    return duty ? [{ role, raci: duty.raci }] : []
  })
  const partsRemoved = parts.map(({ role, raci }) => ({ roleId: role.id, role: role.name, raci }))
  // The removal and the changed duties go in one transaction; apart, roles could be left with
  // duties in a responsibility that is gone. Two roles with a part make three commands.
  return prepared(
    transaction([
      { type: 'responsibility.remove', id },
      ...parts.map(({ role }) => ({
        type: 'role.update',
        id: role.id,
        patch: { duties: dutiesWith(role.duties, held.id, undefined) },
      })),
    ]),
    { id, name: held.name, removed: true, ...(parts.length > 0 && { partsRemoved }) },
  )
}

/**
 * Gives the record or a refusal; callers must test for 'refusal' before they use it.
 */
function responsibilityNamed(
  id: string | null,
  { responsibilities }: OperatingModel,
): Responsibility | AgentRefusal {
  return recordNamed('responsibility', id, (said) => responsibilities.find((each) => each.id === said))
}

/**
 * The id is left out of the type so that the arguments of adding fit as well as those of changing.
 */
function fieldsOf(args: Omit<CallArguments<'responsibility.update'>, 'id'>): Patch<Responsibility> {
  return { ...textPatch(args, 'description'), ...textPatch(args, 'group'), ...orderPatch(args) }
}
