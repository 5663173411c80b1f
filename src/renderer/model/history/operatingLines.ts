import { checkEntry } from '../checks/checkCatalogue.ts'
import type { Command } from '../commands/command.ts'
import type { Assignment } from '../kinds/assignment.ts'
import type { CheckMark } from '../kinds/checkMark.ts'
import { KINDS, listOfKind } from '../kinds/recordLists.ts'
import type { Duty, Role } from '../kinds/role.ts'
import { assignmentsOf, checkMarksOf, type Model, recordsIn, rolesOf } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { sameDuty } from '../organisation/duties.ts'
import type { ActivityLine } from './activityLine.ts'
import { elementName, nameValue, ofType, type StepTold } from './stepTold.ts'

/** The lines of units, roles and who holds them, and of findings that were accepted. */
export function operatingLine(step: StepTold): ActivityLine | undefined {
  const [kind = ''] = step.lead.type.split('.')
  if (kind === 'assignment') return assignmentLine(step)
  if (kind === 'checkMark') return checkMarkLine(step)
  return OPERATING.has(kind) ? operatingModelLine(step, kind) : undefined
}

const OPERATING = new Map([
  [
    'unitType',
    { add: 'activity.unitTypeAdded', update: 'activity.unitTypeChanged', remove: 'activity.unitTypeRemoved' },
  ],
  ['role', { add: 'activity.roleAdded', update: 'activity.roleChanged', remove: 'activity.roleRemoved' }],
  [
    'responsibility',
    {
      add: 'activity.responsibilityAdded',
      update: 'activity.responsibilityChanged',
      remove: 'activity.responsibilityRemoved',
    },
  ],
  ['operatingRule', undefined],
])

function operatingModelLine(step: StepTold, kind: string): ActivityLine {
  const { lead, all, before } = step
  const isAdd = lead.type.endsWith('.add')
  const broughtIn = all.filter((command) => addedRecord(command)?.basedOn !== undefined).length
  if (isAdd && broughtIn > 0) return { key: 'activity.broughtIn', count: broughtIn }
  const matched = matchesRecorded(step)
  if (matched > 0) return { key: 'activity.matchedIn', count: matched }
  const parts = all.reduce((count, command) => count + partsSet(command, before), 0)
  if (parts > 0) return { key: 'activity.raciSet', count: parts }

  const keys = OPERATING.get(kind)
  if (!keys) return { key: 'activity.operatingRuleChanged' }
  const key = isAdd ? keys.add : lead.type.endsWith('.remove') ? keys.remove : keys.update
  const record = isAdd ? addedRecord(lead) : recordBefore(before, kind, lead.id)
  return { key, ...nameValue(record?.name) }
}

type Fields = { readonly [field: string]: unknown }

function addedRecord(command: Command): Fields | undefined {
  const [kind = '', verb] = command.type.split('.')
  const list = listOfKind(kind)
  if (!list || verb !== 'add') return undefined
  const { commands } = KINDS[list]
  const record = commands === 'own' ? undefined : command[commands.payload]
  return isPlainRecord(record) ? record : undefined
}

function recordBefore(before: Model, kind: string, id: unknown): Fields | undefined {
  const list = listOfKind(kind)
  return list && (recordsIn(before, list).by.get(id as string) as unknown as Fields | undefined)
}

/** How many library entries were said to be what the organisation has already, when that is all that was said. */
function matchesRecorded({ all, before }: StepTold): number {
  let count = 0
  for (const { type, id, patch } of all) {
    const [kind = '', verb] = type.split('.')
    const isMatch =
      (kind === 'unitType' || kind === 'role') && verb === 'update' && onlyField(patch, 'alsoBasedOn')
    if (!isMatch) return 0
    count += lengthOf((patch as Fields).alsoBasedOn) - lengthOf(recordBefore(before, kind, id)?.alsoBasedOn)
  }
  return count
}

/** How many parts in responsibilities a command gives, changes or takes from a role. */
function partsSet({ type, id, patch }: Command, before: Model): number {
  if (type !== 'role.update' || !onlyField(patch, 'duties')) return 0
  const was = byResponsibility(rolesOf(before).get(id as string)?.duties)
  const is = byResponsibility((patch as Pick<Role, 'duties'>).duties)
  return [...new Set([...was.keys(), ...is.keys()])].filter((key) => !sameDuty(was.get(key), is.get(key)))
    .length
}

function byResponsibility(duties: readonly Duty[] = []): ReadonlyMap<string, Duty> {
  return new Map(duties.map((duty) => [duty.responsibility, duty]))
}

function onlyField(patch: unknown, field: string): boolean {
  return isPlainRecord(patch) && Object.keys(patch).length === 1 && field in patch
}

function lengthOf(list: unknown): number {
  return Array.isArray(list) ? list.length : 0
}

/** Names the unit, never the person. */
function assignmentLine(step: StepTold): ActivityLine | undefined {
  const { lead, before } = step
  const ended = ofType(step, 'assignment.update').filter((command) => endsIt(command, before)).length
  if (ended > 1) return { key: 'activity.assignmentsEnded', count: ended }
  const added = ofType(step, 'assignment.add').length
  if (added > 1) return { key: 'activity.assignmentsAdded', count: added }

  const isAdd = lead.type === 'assignment.add'
  const held = isAdd ? (lead.assignment as Assignment) : assignmentsOf(before).get(lead.id as string)
  const name = held && (elementName(before, held.unitId) ?? held.unitId)
  const key = isAdd
    ? 'activity.assignmentAdded'
    : lead.type === 'assignment.remove'
      ? 'activity.assignmentRemoved'
      : endsIt(lead, before)
        ? 'activity.assignmentEnded'
        : 'activity.assignmentChanged'
  return { key, ...nameValue(name) }
}

/** An assignment ends when it is given a last day that it had not. */
function endsIt({ id, patch }: Command, before: Model): boolean {
  return (
    isPlainRecord(patch) &&
    typeof patch.until === 'string' &&
    assignmentsOf(before).get(id as string)?.until === undefined
  )
}

function checkMarkLine({ lead, before }: StepTold): ActivityLine {
  const isAdd = lead.type === 'checkMark.add'
  const mark = isAdd ? (lead.mark as CheckMark) : checkMarksOf(before).get(lead.id as string)
  const check = mark && checkEntry(mark.check)
  return {
    key: isAdd ? 'activity.checkMarkAdded' : 'activity.checkMarkRemoved',
    ...(check && { typeKey: check.name }),
  }
}
