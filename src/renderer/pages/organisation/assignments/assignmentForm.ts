import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { personOf, shareOf } from '#renderer/model/kinds/holders.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { overAllOfTheirTime } from '#renderer/model/organisation/loads.ts'
import { heldUntil } from '#renderer/model/organisation/rolesEnded.ts'
import { given } from '#shared/given.ts'

/** What the person wants to do: fill a role, or change who holds it. */
export type Assigning =
  | { readonly mode: 'new'; readonly roleId: string }
  | { readonly mode: 'edit'; readonly assignment: Assignment }

export interface AssignmentForm {
  readonly roleId: string
  readonly person?: string | undefined
  /** In percent, as it is typed. */
  readonly share: string
  readonly from: string
  readonly until: string
  readonly acting: boolean
}

const ALL = '100'

export function formOf(asked: Assigning, startOn: string): AssignmentForm {
  if (asked.mode === 'new') {
    return { roleId: asked.roleId, share: ALL, from: startOn, until: '', acting: false }
  }
  const { assignment } = asked
  return {
    roleId: assignment.roleId,
    person: personOf(assignment),
    share: String(Math.round(shareOf(assignment) * 100)),
    from: assignment.from ?? '',
    until: assignment.until ?? '',
    acting: assignment.acting === true,
  }
}

/** The fraction that a text in percent says; nothing for all of the time. */
export function shareFrom(text: string): number | undefined {
  const percent = Math.round(Number(text.replace(',', '.').replace('%', '')))
  return percent > 0 && percent < 100 ? percent / 100 : undefined
}

/** Nothing while the person or the role is missing. */
export function assignmentOf(
  { roleId, person, share, from, until, acting }: AssignmentForm,
  id: string,
  unitId: string,
): Assignment | undefined {
  if (person === undefined || roleId === '') return undefined
  return {
    id,
    unitId,
    roleId,
    person: pickedPerson(person),
    ...given({ share: shareFrom(share), from: from || undefined, until: until || undefined }),
    ...(acting && { acting }),
  }
}

/** What the form changes. A share that nobody touched stays as exact as it was. */
export function assignmentPatch(
  held: Assignment,
  form: AssignmentForm,
  /** Of the chosen person, where it is known that they leave. */
  lastDay?: string,
): Patch<Assignment> {
  const said = assignmentOf(form, held.id, held.unitId)
  if (!said) return {}
  const isOther = personOf(said) !== personOf(held)
  const next = isOther ? heldUntil(said, lastDay) : said
  const isShareTyped = form.share !== formOf({ mode: 'edit', assignment: held }, '').share
  const fields = ['roleId', ...(isShareTyped ? ['share' as const] : []), 'from', 'until', 'acting'] as const
  return {
    ...Object.fromEntries(
      fields.filter((field) => next[field] !== held[field]).map((field) => [field, next[field]]),
    ),
    ...(isOther && { person: next.person, endedByLeaving: next.endedByLeaving }),
  }
}

/** The load in percent that a share would bring somebody to, where that is more than all of their time. */
export function shareAfter(load: number, share: string): number | undefined {
  const after = load + (shareFrom(share) ?? 1)
  return overAllOfTheirTime(after) ? Math.round(after * 100) : undefined
}
