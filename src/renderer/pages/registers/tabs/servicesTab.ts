import type { TechnologyRow } from '#renderer/model/registers/technologyRows.ts'

import { findingsColumn, findingsFilter } from './findingsColumn.tsx'
import { keptInColumn } from './keptInColumn.ts'
import type { RegisterTab } from './registerTab.ts'
import type { RegisterWords } from './registerWords.ts'

export function servicesTab(
  technology: readonly TechnologyRow[],
  words: RegisterWords,
): RegisterTab<TechnologyRow> {
  const { t, keptIn, maintainedBy, shared, usedBy, deliveredBy, drawnIn, isOffered } = words
  return {
    rows: technology.filter(({ kind }) => kind === 'platformService'),
    itemLabel: t('register.colService'),
    emptyTitle: t('register.emptyServices'),
    listWord: t('register.listServices'),
    report: { page: 'service', label: t('register.serviceReport') },
    rowGuide: 'technologyRegister.row',
    openRowGuide: 'technologyRegister.openRow',
    wordsOf: (row) => [row.name, row.id, keptIn(row), maintainedBy(row), shared(row), deliveredBy(row)],
    columns: [
      { ...keptInColumn(words, 'technologyRegister.colMaster'), extra: true },
      {
        id: 'maintained',
        label: t('register.colMaintained'),
        cell: maintainedBy,
        sortKey: maintainedBy,
        groupOf: maintainedBy,
      },
      { id: 'shared', label: t('techRegister.colShared'), cell: shared, sortKey: shared },
      {
        id: 'used',
        label: t('register.colUsed'),
        extra: true,
        cell: usedBy,
        sortKey: ({ consumers }) => consumers.applications,
      },
      { id: 'delivered', label: t('register.colDelivered'), cell: deliveredBy, sortKey: deliveredBy },
      findingsColumn(words, 'technologyRegister.colFindings'),
    ],
    filters: [
      {
        id: 'shared',
        label: t('techRegister.colShared'),
        options: [
          { value: 'shared', label: t('techRegister.shared') },
          { value: 'offered', label: t('register.notMarkedShared') },
          { value: 'own', label: t('techRegister.ownTeam') },
        ],
        valueOf: (row) => (row.shared ? 'shared' : isOffered(row) ? 'offered' : 'own'),
      },
      {
        id: 'delivered',
        label: t('register.colDelivered'),
        options: [
          { value: 'yes', label: t('register.deliveredYes') },
          { value: 'no', label: t('register.nothing') },
        ],
        valueOf: ({ realisedBy }) => (realisedBy.length > 0 ? 'yes' : 'no'),
      },
      findingsFilter(words),
    ],
    instancesOf: words.instancesOf,
    factsOf: (row) => [
      [t('register.colMaster'), keptIn(row)],
      [t('register.colMaintained'), maintainedBy(row)],
      [t('register.colUsed'), usedBy(row)],
      [t('register.colDelivered'), deliveredBy(row)],
      [t('register.colDrawn'), drawnIn(row)],
    ],
  }
}
