import type { DuplicateSign } from '#renderer/model/people/duplicateFinder.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { type HeldRole, rolesOn } from './heldOnDay.ts'

export const KIND_LABEL = {
  internal: 'people.kindInternal',
  external: 'people.kindExternal',
} as const satisfies Readonly<Record<RegisterEntry['kind'], string>>

export const SIGN_LABEL = {
  sameEmail: 'people.signSameEmail',
  sameName: 'people.signSameName',
  nearName: 'people.signNearName',
  familyAndInitial: 'people.signFamilyAndInitial',
} as const satisfies Readonly<Record<DuplicateSign, string>>

export function rolesText([first, ...more]: readonly HeldRole[], t: Translate): string {
  if (!first) return t('people.rolesNone')
  const one = t('people.roleIn', { role: first.role, unit: first.unit })
  return more.length === 0 ? one : `${one} ${t('people.rolesMore', { count: more.length })}`
}

export function addressText(
  { id, email }: RegisterEntry,
  { withheld }: Pick<PeopleRegister, 'withheld'>,
  t: Translate,
): string {
  return email ?? t(withheld?.(id) ? 'people.emailWithheld' : 'people.noEmail')
}

/** What sets a person apart from somebody of the same name. */
export function tellsApart(
  person: RegisterEntry,
  register: Pick<PeopleRegister, 'assignmentsOf' | 'today' | 'withheld'>,
  t: Translate,
): string {
  const { assignmentsOf, today } = register
  const roles = assignmentsOf && rolesText(rolesOn(assignmentsOf(person.id), today), t)
  return [roles, addressText(person, register, t)].filter(Boolean).join(' · ')
}
