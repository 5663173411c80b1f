import type { ListColumn, ListRow } from '#renderer/kit/list/listRows.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { HeldRole } from '#renderer/records/people/heldOnDay.ts'
import { KIND_LABEL, rolesText } from '#renderer/records/people/personWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { familyName } from './familyName.ts'
import { type PersonRow, standingText } from './peopleRows.ts'

interface Words {
  readonly t: Translate
  readonly language: Language
}

interface ColumnsGiven extends Words {
  readonly day: string
  readonly today: string
  readonly knowsRoles: boolean
}

/** What can be shown of everybody; roles are, until a person chooses otherwise. */
export function peopleColumns({ t, language, day, today, knowsRoles }: ColumnsGiven): readonly ListColumn[] {
  const rolesLabel =
    day === today ? t('people.colRoles') : t('people.colRolesOn', { day: formatDay(day, language) })
  return [
    ...(knowsRoles ? [{ id: 'roles', label: rolesLabel }] : []),
    { id: 'kind', label: t('people.colKind'), width: '8rem' },
    { id: 'state', label: t('people.colState'), width: '12rem' },
    { id: 'email', label: t('people.colEmail') },
    { id: 'family', label: t('people.colFamily'), width: '12rem' },
  ].map((column) => ({ ...column, sortable: true }))
}

interface RowGiven extends Words {
  readonly today: string
  /** The id of whoever uses the app. */
  readonly mine: string | undefined
  readonly withheld: ((id: string) => boolean) | undefined
}

export function personRow({ person, text, roles }: PersonRow, given: RowGiven): ListRow {
  const { t, language, today, withheld } = given
  const { id, kind, email } = person
  return {
    id,
    text,
    note: noteOf(person, given),
    cells: {
      roles: roles && <Roles roles={roles} t={t} />,
      kind: t(KIND_LABEL[kind]),
      state: standingText(person, today, t, language),
      email: email ?? (withheld?.(id) ? t('people.emailWithheld') : undefined),
      family: familyName(text).said,
    },
  }
}

function Roles({ roles, t }: { readonly roles: readonly HeldRole[]; readonly t: Translate }) {
  if (roles.length === 0) return <span className="people__quiet">{t('people.rolesNone')}</span>
  const all = roles.map(({ role, unit }) => t('people.roleIn', { role, unit })).join(', ')
  return <span title={all}>{rolesText(roles, t)}</span>
}

/** What is not as with everybody else. */
function noteOf(person: RegisterEntry, { t, language, today, mine }: RowGiven): string | undefined {
  const notes = [
    person.id === mine && t('people.you'),
    person.kind === 'external' && t('people.kindExternal'),
    person.state !== 'active' && standingText(person, today, t, language),
  ]
  return notes.filter(Boolean).join(' · ') || undefined
}
