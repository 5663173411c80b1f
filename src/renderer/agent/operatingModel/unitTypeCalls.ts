/*
 * Prepares the adding, changing and removing of unit types. Adding and changing go through
 * unitTypePatch, which checks the arguments against the known types and roles and gives a patch or
 * the first refusal; the patched type is then described inside a model that holds it. Changing
 * also looks for loops that new slots would make in the organisation. Removing first asks what
 * still uses the type.
 */
import { type Patch, patched } from '#renderer/model/commands/recordChanges.ts'
import type { Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { refuseSlotLine } from '#renderer/model/organisation/lineRefusals.ts'
import { linesSaid } from '#renderer/model/organisation/saidLines.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { flagPatch, nameArgument, orderPatch, textPatch } from '../calls/argumentReaders.ts'
import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { daysPatch } from '../writes/daysPatch.ts'
import { loopRefusal } from '../writes/loopRefusal.ts'
import type { OperatingModel } from '../writes/operatingModelSeen.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { unitTypeLine } from './modelLines.ts'
import { operatingId, ofOrganisation, successorsPatch, withRecord } from './ofOrganisation.ts'
import { refuseUsed, unitTypeUses } from './removalUses.ts'
import { saidLinesArgument } from './saidLinesArgument.ts'

export const unitTypeCalls = {
  'unitType.add': ofOrganisation(addUnitType),
  'unitType.remove': ofOrganisation(removeUnitType),
  'unitType.update': ofOrganisation(updateUnitType),
} satisfies Calls

type Asked = Omit<CallArguments<'unitType.update'>, 'id'>

function addUnitType(
  args: CallArguments<'unitType.add'>,
  operating: OperatingModel,
  view: WriteView,
): Prepared | AgentAnswer {
  const name = nameArgument(args.name)
  if (typeof name !== 'string') return name
  // Stands in for a held type, so that unitTypePatch can serve both calls; its new id also lets
  // the check against sitting in itself work.
  const bare: UnitType = { id: operatingId('ut', operating, view), name, within: [], slots: [] }
  const patch = unitTypePatch(args, bare, operating)
  if ('refusal' in patch) return patch

  // A type that may sit nowhere could have no units.
  const isTop = args.top === undefined && !args.within?.length
  // The top flag is spread after the patch. With neither top nor within given, or with an empty
  // within, it becomes true; a top that was said, even false, stays as the patch has it.
  const unitType = patched(bare, { ...patch, ...(isTop && { top: true }) }).record
  const after = withRecord(operating, 'unitTypes', unitType)
  return prepared({ type: 'unitType.add', unitType }, unitTypeLine(unitType, after))
}

function updateUnitType(
  { id, ...args }: CallArguments<'unitType.update'>,
  operating: OperatingModel,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = unitTypeNamed(id, operating)
  if ('refusal' in held) return held
  const patch = unitTypePatch(args, held, operating)
  if ('refusal' in patch) return patch
  // Runs only when slots are given, since a patch without them leaves the slots' reporting lines
  // as they were.
  const loop = patch.slots && slotLoop(held.id, patch.slots, view)
  if (loop) return loop

  const next = patched(held, patch).record
  const after = withRecord(operating, 'unitTypes', next)
  return prepared({ type: 'unitType.update', id, patch }, unitTypeLine(next, after))
}

function removeUnitType(
  { id }: CallArguments<'unitType.remove'>,
  operating: OperatingModel,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = unitTypeNamed(id, operating)
  if ('refusal' in held) return held
  // The removal is prepared only when refuseUsed returns nothing; otherwise its refusal is the
  // answer.
  return (
    refuseUsed(view, (seen) => unitTypeUses(held.id, operating, seen)) ??
    prepared({ type: 'unitType.remove', id }, { id, name: held.name, removed: true })
  )
}

function unitTypeNamed(id: string | null, { unitTypes }: OperatingModel) {
  return recordNamed('unit type', id, (said) => unitTypes.find((type) => type.id === said))
}

function unitTypePatch(
  args: Asked,
  held: UnitType,
  { unitTypes, roles }: OperatingModel,
): Patch<UnitType> | AgentRefusal {
  // A missing or null name falls back to the held one, which the comparison below then keeps out
  // of the patch.
  const name = typeof args.name === 'string' ? nameArgument(args.name) : held.name
  if (typeof name !== 'string') return name
  const days = daysPatch(args, held)
  if ('refusal' in days) return days
  const followed = successorsPatch(args.successors, held.id, unitTypes)
  if ('refusal' in followed) return followed

  // Repeats are dropped: a, b, a becomes a, b. Null passes through and leaves within alone, while
  // an empty list is kept and replaces it.
  const within = args.within && [...new Set(args.within)]
  // Tested before the unknown ids, because a type being added is not yet in unitTypes and would
  // otherwise be called unknown.
  if (within?.includes(held.id)) return refused('agent.badArguments', 'a unit type cannot sit in itself')
  const unknown = within?.find((typeId) => !unitTypes.some(({ id }) => id === typeId))
  if (unknown !== undefined) return refused('agent.unknownId', `within: unit type ${unknown}`)
  // As with within, an empty list replaces the slots with none, and null leaves them alone.
  const slots = args.slots ? slotsArgument(args.slots, roles) : undefined
  if (slots && 'refusal' in slots) return slots

  const { limit } = args
  // A limit of null is put in as undefined to clear it, while one that is not given adds no key
  // and so changes nothing.
  return {
    ...(name !== held.name && { name }),
    ...textPatch(args, 'purpose'),
    ...flagPatch(args, 'top'),
    ...(within && { within }),
    ...flagPatch(args, 'spans'),
    ...(slots && { slots }),
    ...(limit !== undefined && { limit: limit ?? undefined }),
    ...orderPatch(args),
    ...days,
    ...followed,
  }
}

/**
 * Builds the full new list of slots in the order given, or stops at the first bad one and names
 * its place.
 */
function slotsArgument(
  asked: NonNullable<Asked['slots']>,
  roles: OperatingModel['roles'],
): readonly Slot[] | AgentRefusal {
  const slots: Slot[] = []
  for (const [at, said] of asked.entries()) {
    const { roleId, min, max, reportsTo } = said
    if (!roles.some(({ id }) => id === roleId))
      return refused('agent.unknownId', `slots[${at}]: role ${roleId}`)
    // A min left out counts as 0, so max 0 alone passes while max 1 with min 2 is refused. A max
    // of null or none skips the test, as the slot then has no upper bound.
    if (typeof max === 'number' && max < (min ?? 0)) {
      return refused('agent.badArguments', `slots[${at}]: max ${max} is less than min ${min ?? 0}`)
    }
    // The place is nested so that a refusal points at the very line, such as
    // slots[1].reportsTo[0]. Unlike a role's line, a slot's line may leave out the role.
    const lines = saidLinesArgument(reportsTo, roles, { place: `slots[${at}].reportsTo`, mayNest: true })
    if ('refusal' in lines) return lines
    // The id cannot be null here, because it matched a known role above.
    slots.push({
      role: roleId!,
      min: min ?? 0,
      ...given({ max: max ?? undefined }),
      ...(lines.length > 0 && { reportsTo: lines }),
    })
  }
  return slots
}

/**
 * Looks for a loop slot by slot and returns the first found. Slots whose lines name no role are
 * passed over, and when none names one the organisation is not even fetched.
 */
function slotLoop(typeId: string, slots: readonly Slot[], view: WriteView): AgentRefusal | undefined {
  const saying = slots.filter(({ reportsTo }) => linesSaid(reportsTo).some(({ role }) => role !== undefined))
  if (saying.length === 0) return undefined
  const { organisation } = organisationSeenHere(view)
  for (const { role, reportsTo } of saying) {
    // Each slot is judged with the whole proposed list beside it, not only the slots that name a
    // role.
    const found = refuseSlotLine(organisation, typeId, slots, view.today, linesSaid(reportsTo), role)
    if (found) return loopRefusal(found, organisation)
  }
  return undefined
}
