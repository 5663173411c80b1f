import type { FilterField } from '#renderer/kit/list/filterChoices.ts'
import type { ListReaders } from '#renderer/kit/list/listView.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { entriesOf, type RegisterEntry, standingOn } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { type HeldRole, rolesOn } from '#renderer/records/people/heldOnDay.ts'
import { KIND_LABEL } from '#renderer/records/people/personWords.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import { byName } from '#shared/order.ts'
import { PERSON_KINDS, PERSON_STATES } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { familyName } from './familyName.ts'

export interface PersonRow {
  readonly person: RegisterEntry
  readonly text: string
  /** How they stand today. */
  readonly state: RegisterEntry['state']
  /** Absent where nobody knows of roles. */
  readonly roles?: readonly HeldRole[]
}

const STATE_LABEL = {
  active: 'people.showActive',
  left: 'people.showLeft',
  forgotten: 'people.showForgotten',
} as const satisfies Readonly<Record<RegisterEntry['state'], string>>

/** Everybody whom the register knows, by the words that are shown of them. */
export function peopleRows(
  people: readonly RegisterEntry[],
  assignmentsOf: PeopleRegister['assignmentsOf'],
  { day, today }: { readonly day: string; readonly today: string },
  t: Translate,
): readonly PersonRow[] {
  return entriesOf(people)
    .map((person) => ({
      person,
      text: entryText(person, t),
      state: standingOn(person, today),
      ...(assignmentsOf && { roles: rolesOn(assignmentsOf(person.id), day) }),
    }))
    .toSorted((one, other) => byName(one.text, other.text))
}

export function peopleReaders(t: Translate): ListReaders<PersonRow> {
  return {
    words: ({ person, text, state, roles }) => [
      text,
      person.email ?? '',
      ...(roles ?? []).flatMap(({ role, unit }) => [role, unit]),
      ...(roles?.length === 0 ? [t('people.rolesNone')] : []),
      ...(person.kind === 'external' ? [t('people.kindExternal')] : []),
      ...(state === 'active' ? [] : [t(STATE_LABEL[state])]),
    ],
    filterBy: {
      state: ({ state }) => state,
      kind: ({ person }) => person.kind,
      holds: ({ roles }) => (roles?.length ? 'some' : 'nothing'),
    },
    sortBy: {
      '': ({ text }) => text,
      roles: ({ roles }) => roles?.[0]?.role ?? null,
      kind: ({ person }) => t(KIND_LABEL[person.kind]),
      state: ({ state }) => state,
      email: ({ person }) => person.email ?? null,
      family: ({ text }) => familyName(text).key,
    },
  }
}

export function peopleFilters(rows: readonly PersonRow[], t: Translate): readonly FilterField[] {
  const knowsRoles = rows.some(({ roles }) => roles)
  return [
    {
      id: 'state',
      label: t('people.show'),
      options: PERSON_STATES.map((state) => ({
        value: state,
        label: t(STATE_LABEL[state]),
        count: countOf(rows, state),
      })),
    },
    {
      id: 'kind',
      label: t('people.kind'),
      options: PERSON_KINDS.map((kind) => ({ value: kind, label: t(KIND_LABEL[kind]) })),
    },
    ...(knowsRoles
      ? [
          {
            id: 'holds',
            label: t('people.colRoles'),
            options: [{ value: 'nothing', label: t('people.rolesNone') }],
          },
        ]
      : []),
  ]
}

export function countOf(rows: readonly PersonRow[], state: RegisterEntry['state']): number {
  return rows.filter((row) => row.state === state).length
}

/** Whether somebody is still here, with the day on which that changed. */
export function standingText(
  { state, leftOn = '', forgottenOn = '' }: RegisterEntry,
  today: string,
  t: Translate,
  language: Language,
): string {
  switch (state) {
    case 'active':
      return t('people.stateActive')
    case 'left':
      return t(leftOn >= today ? 'people.stateLeaves' : 'people.stateLeft', {
        day: formatDay(leftOn, language),
      })
    case 'forgotten':
      return t('people.stateForgotten', { day: formatDay(forgottenOn, language) })
  }
}
