/*
 * Prepares the adding, changing and removing of roles, and lends its role lookup and its checks on
 * duties to the calls for rules and cells. Adding and changing share rolePatch, one starting from
 * a bare role and the other from the held one; each step there gives a piece of the patch or a
 * refusal that ends the call. The answer describes the patched role inside a model that already
 * holds it. Removal is refused while anything still uses the role.
 */
import { type Patch, patched } from '#renderer/model/commands/recordChanges.ts'
import type { Duty, Role } from '#renderer/model/kinds/role.ts'
import { dutiesReplaced } from '#renderer/model/organisation/duties.ts'
import { refuseRoleLines } from '#renderer/model/organisation/lineRefusals.ts'
import { linesSaid } from '#renderer/model/organisation/saidLines.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { flagPatch, nameArgument, orderPatch, textPatch } from '../calls/argumentReaders.ts'
import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { daysPatch } from '../writes/daysPatch.ts'
import { loopRefusal } from '../writes/loopRefusal.ts'
import { notKept } from '../writes/notKept.ts'
import type { OperatingModel } from '../writes/operatingModelSeen.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { roleLine } from './modelLines.ts'
import { operatingId, ofOrganisation, successorsPatch, withRecord } from './ofOrganisation.ts'
import { refuseUsed, roleUses } from './removalUses.ts'
import { saidLinesArgument } from './saidLinesArgument.ts'

export const roleCalls = {
  'role.add': ofOrganisation(addRole),
  'role.remove': ofOrganisation(removeRole),
  'role.update': ofOrganisation(updateRole),
} satisfies Calls

type Asked = Omit<CallArguments<'role.update'>, 'id'>

function addRole(
  args: CallArguments<'role.add'>,
  operating: OperatingModel,
  view: WriteView,
): Prepared | AgentAnswer {
  const name = nameArgument(args.name)
  if (typeof name !== 'string') return name
  // Stands in for a held role, so rolePatch has an id, a name and duties to compare with. Its name
  // is already the new one, so the patch does not repeat it.
  const bare: Role = { id: operatingId('ro', operating, view), name, duties: [] }
  const patch = rolePatch(args, bare, operating, view)
  if ('refusal' in patch) return patch
  const { record: role } = patched(bare, patch)
  return prepared({ type: 'role.add', role }, roleLine(role, withRecord(operating, 'roles', role)))
}

function updateRole(
  { id, ...args }: CallArguments<'role.update'>,
  operating: OperatingModel,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = roleNamed(id, operating)
  if ('refusal' in held) return held
  const patch = rolePatch(args, held, operating, view)
  if ('refusal' in patch) return patch
  const { record: next } = patched(held, patch)
  return prepared({ type: 'role.update', id, patch }, roleLine(next, withRecord(operating, 'roles', next)))
}

/** A role goes with its duties. */
function removeRole(
  { id }: CallArguments<'role.remove'>,
  operating: OperatingModel,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = roleNamed(id, operating)
  if ('refusal' in held) return held
  // The duties are not among the uses: they live in the role's own record, so they go with it and
  // need no command of their own.
  const used = refuseUsed(view, (seen) => roleUses(held.id, operating, seen))
  if (used) return used
  const partsRemoved = held.duties.map(({ responsibility, raci }) => ({
    responsibilityId: responsibility,
    raci,
  }))
  return prepared(
    { type: 'role.remove', id },
    { id, name: held.name, removed: true, ...(partsRemoved.length > 0 && { partsRemoved }) },
  )
}

export function roleNamed(id: string | null, { roles }: OperatingModel) {
  return recordNamed('role', id, (said) => roles.find((role) => role.id === said))
}

/**
 * Gathers the whole patch or stops at the first refusal, so a call with one bad argument changes
 * nothing. When several are bad, only the earliest in this order is told.
 */
function rolePatch(
  args: Asked,
  held: Role,
  operating: OperatingModel,
  view: WriteView,
): Patch<Role> | AgentRefusal {
  const name = typeof args.name === 'string' ? nameArgument(args.name) : held.name
  if (typeof name !== 'string') return name
  // Null counts as said too: clearing a description needs it to be kept just as setting one does.
  const unkept = args.description === undefined ? undefined : notKept(view, 'role.description', 'description')
  if (unkept) return unkept
  const days = daysPatch(args, held)
  if ('refusal' in days) return days
  const followed = successorsPatch(args.successors, held.id, operating.roles)
  if ('refusal' in followed) return followed
  // An empty list is truthy and goes through as a replacement with no duties; null or nothing
  // leaves the duties alone.
  const duties = args.duties ? dutiesArgument(args.duties, held, operating, view) : undefined
  if (duties && 'refusal' in duties) return duties
  const lines = reportsToPatch(args, held, operating, view)
  if ('refusal' in lines) return lines
  return {
    ...(name !== held.name && { name }),
    ...textPatch(args, 'short'),
    ...textPatch(args, 'purpose'),
    ...textPatch(args, 'description'),
    ...flagPatch(args, 'manages'),
    ...orderPatch(args),
    ...(duties && { duties }),
    ...lines,
    ...days,
    ...followed,
  }
}

function reportsToPatch(
  { reportsTo }: Asked,
  { id }: Role,
  { roles }: OperatingModel,
  view: WriteView,
): Pick<Patch<Role>, 'reportsTo'> | AgentRefusal {
  // Not given leaves the lines alone. Null and an empty list both come out below as no lines, and
  // the patch then carries reportsTo as undefined to clear it.
  if (reportsTo === undefined) return {}
  const lines = saidLinesArgument(reportsTo, roles, { place: 'reportsTo' })
  if ('refusal' in lines) return lines
  if (lines.length === 0) return { reportsTo: undefined }
  const { organisation } = organisationSeenHere(view)
  // The new lines are held against the organisation as of today; only when no refusal comes of
  // that are they put into the patch.
  const found = refuseRoleLines(organisation, id, linesSaid(lines), view.today)
  return loopRefusal(found, organisation) ?? { reportsTo: lines }
}

/** What is said of a letter, beside it, is not kept everywhere. */
const BESIDE = ['alsoResponsible', 'certainty', 'source'] as const

export function unkeptBeside(
  rows: readonly { readonly [Field in (typeof BESIDE)[number]]?: unknown }[],
  view: WriteView,
): AgentRefusal | undefined {
  for (const field of BESIDE) {
    // A field is asked about only if at least one row says it, null included, so calls that leave
    // it out are not refused over it.
    const isSaid = rows.some((row) => row[field] !== undefined)
    const refusal = isSaid && notKept(view, `duty.${field}`, field)
    if (refusal) return refusal
  }
  return undefined
}

function dutiesArgument(
  asked: NonNullable<Asked['duties']>,
  { duties }: Role,
  { responsibilities }: OperatingModel,
  view: WriteView,
): readonly Duty[] | AgentRefusal {
  const unkept = unkeptBeside(asked, view)
  if (unkept) return unkept
  // Takes its element type from the second parameter of dutiesReplaced, so the rows follow that
  // function's signature.
  const said: Parameters<typeof dutiesReplaced>[1][number][] = []
  for (const [at, { responsibilityId, raci, ...beside }] of asked.entries()) {
    const wrong = (detail: string) => refused('agent.badArguments', `duties[${at}]: ${detail}`)
    const responsibility = responsibilities.find(({ id }) => id === responsibilityId)?.id
    if (responsibility === undefined) {
      return refused('agent.unknownId', `duties[${at}]: responsibility ${responsibilityId}`)
    }
    // Only rows already accepted are searched, so it is the second mention that is refused, with
    // its place in the list.
    if (said.some((other) => other.responsibility === responsibility)) {
      return wrong(`${responsibility} is given twice; a role has one part in a responsibility`)
    }
    // Null does not clear here as it does in raci.set: this list replaces the duties, so a part is
    // taken away by leaving it out.
    if (!raci) return wrong('"raci" is the letter; leave the duty out to take the part away')
    if (beside.alsoResponsible && raci !== 'A') {
      return wrong(`alsoResponsible is said beside an A, and the letter is ${raci}`)
    }
    said.push({ responsibility, raci, ...beside, ...sourceOf(beside) })
  }
  return dutiesReplaced(duties, said)
}

/**
 * Not given yields no key at all, so spreading the result does not touch a source. " Board "
 * becomes "Board", while null or mere spaces become null.
 */
export function sourceOf({ source }: { readonly source?: string | null }) {
  return source === undefined ? {} : { source: source?.trim() || null }
}
