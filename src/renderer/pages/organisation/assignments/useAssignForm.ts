import { useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { holdersOn } from '#renderer/model/kinds/holders.ts'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import type { Organisation, UnitElement } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { dayBefore } from '#renderer/model/kinds/storedDays.ts'
import { lineRefusalWords, refuseNewPlace } from '#renderer/model/organisation/lineRefusals.ts'
import { loadsOn } from '#renderer/model/organisation/loads.ts'
import { heldUntil } from '#renderer/model/organisation/rolesEnded.ts'
import { slotsOf, typeOfUnit } from '#renderer/model/organisation/slots.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import {
  type Assigning,
  type AssignmentForm,
  assignmentOf,
  assignmentPatch,
  formOf,
} from './assignmentForm.ts'

export interface AssignGiven {
  readonly organisation: Organisation
  readonly unit: UnitElement
  readonly asked: Assigning
  /** On which the organisation is looked at. */
  readonly day: string
  /** Whether the person may say who holds a role in the unit. */
  mayStaff(roleId: string): boolean
  readonly onClose: () => void
}

export type AssignFormState = ReturnType<typeof useAssignForm>

/** Gives somebody a role in a unit, or changes that, as one step of the open scope. */
export function useAssignForm({ organisation, unit, asked, day, mayStaff, onClose }: AssignGiven) {
  const { t, language } = useStrings()
  const { people, props, todayDay } = useParts()
  const { dispatch } = useScopeSession()
  const { canonical } = usePersonNames()
  const isLater = day > todayDay
  const held = asked.mode === 'edit' ? asked.assignment : undefined
  const [form, setForm] = useState(() => formOf(asked, isLater ? day : todayDay))
  const [refused, setRefused] = useState<string>()
  const [{ assignments: before }] = useState(organisation)
  const loads = useMemo(
    () => loadsOn(organisation.assignments, day, canonical),
    [organisation, day, canonical],
  )

  const isGone = !recordsById(organisation.units).has(unit.id)
  const isWhole = assignmentOf(form, '', unit.id) !== undefined

  const closeAfter = (landed: unknown) => {
    if (landed !== undefined) onClose()
  }
  const update = (assignmentId: string, patch: object) =>
    closeAfter(dispatch({ type: 'assignment.update', id: assignmentId, patch }))
  return {
    form,
    set(patch: Partial<AssignmentForm>) {
      setForm({ ...form, ...patch })
      setRefused(undefined)
    },
    /** Why it was not saved, where no command says so. */
    refused,
    held,
    unit,
    /** The day on which somebody who leaves now is last here. */
    endOn: isLater ? dayBefore(day) : todayDay,
    day,
    /** Who was given the role in the unit while somebody is being looked for. */
    meanwhile: held
      ? []
      : holdersOn(organisation.assignments, unit.id, form.roleId, day).filter(
          ({ id }) => !recordsById(before).has(id),
        ),
    loadOf: (person: string) => loads.get(canonical(person)) ?? 0,
    ...rolesOffered(organisation, unit, { day, held: held?.roleId, mayStaff }),
    /** Somebody has deleted the unit while the question was up. */
    isGone,
    /** Why it cannot be saved as it stands. */
    lacks: isGone ? t('command.gone') : isWhole ? undefined : t('assign.pickFirst'),
    save() {
      const next = assignmentOf(form, held?.id ?? props.makeId('as'), unit.id)
      if (!next || isGone) return
      const lastDay = people.people?.find(({ id }) => id === form.person)?.leftOn
      if (!held) {
        return closeAfter(dispatch({ type: 'assignment.add', assignment: heldUntil(next, lastDay) }))
      }
      const patch = assignmentPatch(held, form, lastDay)
      if (Object.keys(patch).length === 0) return onClose()
      const refusal = refuseNewPlace(organisation, held, next, day)
      if (refusal) setRefused(lineRefusalWords(refusal, organisation, t, language))
      else update(held.id, patch)
    },
    endAt: (lastDay: string) => held && update(held.id, { until: lastDay }),
    remove: () => held && closeAfter(dispatch({ type: 'assignment.remove', id: held.id })),
  }
}

interface RolesAsked {
  readonly day: string
  /** The role of the assignment that is changed, which stays to be chosen also after its end. */
  readonly held: string | undefined
  mayStaff(roleId: string): boolean
}

/** The roles that the unit has a slot for, and all others in force. */
function rolesOffered(
  { roles, unitTypes }: Pick<Organisation, 'roles' | 'unitTypes'>,
  unit: UnitElement,
  { day, held, mayStaff }: RolesAsked,
): { readonly roles: readonly Role[]; readonly others: readonly Role[] } {
  const inForce = roles.filter((role) => runsOn(role, day))
  const slots = new Set(slotsOf(unit, typeOfUnit(unitTypes, unit)).map(({ role }) => role))
  const ended = inForce.some(({ id }) => id === held) ? [] : [held ?? '']
  const own = [...new Set([...slots, ...ended])].flatMap((id) => recordsById(roles).get(id) ?? [])
  return {
    roles: own.filter(({ id }) => id === held || mayStaff(id)),
    others: inForce.filter(({ id }) => !slots.has(id) && mayStaff(id)),
  }
}
