import type { ListColumn } from '#renderer/kit/list/listRows.ts'
import type { ListReaders } from '#renderer/kit/list/listView.ts'
import type { CheckInstance } from '#renderer/model/findings/checkInstances.ts'
import type { CheckRow } from '#renderer/model/findings/checksByCategory.ts'
import { foundGroups } from '#renderer/model/findings/workSections.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export const subjectOf = ({ subject, text }: CheckInstance) => subject ?? text

/** How the list of what a check found is searched, grouped and sorted. */
export function foundReaders(nameOfScope: (path: string) => string): ListReaders<CheckInstance> {
  return {
    words: (instance) => [
      subjectOf(instance),
      instance.text,
      instance.under ?? '',
      nameOfScope(instance.scope),
      instance.role ?? '',
      instance.unitType ?? '',
    ],
    groupBy: {
      role: ({ role = '' }) => ({ id: role, label: role }),
      unitType: ({ unitType = '' }) => ({ id: unitType, label: unitType }),
      master: ({ scope }) => ({ id: scope, label: nameOfScope(scope) }),
    },
    sortBy: {
      '': subjectOf,
      role: ({ role = null }) => role,
      under: ({ under = null }) => under,
      master: ({ scope }) => nameOfScope(scope),
    },
  }
}

/** The columns that say something of what was found. */
export function foundColumns({ shown, partly }: CheckRow, t: Translate): readonly ListColumn[] {
  return [
    ...(shown.some(({ role }) => role) ? [{ id: 'role', label: t('checks.colRole'), sortable: true }] : []),
    ...(shown.some(({ under }) => under)
      ? [{ id: 'under', label: t('checks.colUnder'), sortable: true }]
      : []),
    ...(shown.length < 2 || partly || foundGroups(shown).includes('master')
      ? [{ id: 'master', label: t('checks.colMaster'), sortable: true }]
      : []),
  ]
}
