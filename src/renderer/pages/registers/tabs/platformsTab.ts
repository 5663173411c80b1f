import { PLATFORM_ARCHETYPE_LABEL } from '#renderer/model/kinds/relation.ts'
import type { TechnologyRow } from '#renderer/model/registers/technologyRows.ts'

import { findingsColumn, findingsFilter } from './findingsColumn.tsx'
import { keptInColumn } from './keptInColumn.ts'
import type { RegisterTab } from './registerTab.ts'
import type { RegisterWords } from './registerWords.ts'

export function platformsTab(
  technology: readonly TechnologyRow[],
  words: RegisterWords,
): RegisterTab<TechnologyRow> {
  const { t, keptIn, archetype, partOf, delivers, maintainedBy, drawnIn } = words
  return {
    rows: technology.filter(({ kind }) => kind === 'platform'),
    itemLabel: t('register.colPlatform'),
    emptyTitle: t('register.emptyPlatforms'),
    listWord: t('register.listPlatforms'),
    report: { page: 'platform', label: t('register.platformReport') },
    rowGuide: 'technologyRegister.row',
    openRowGuide: 'technologyRegister.openRow',
    wordsOf: (row) => [
      row.name,
      row.id,
      keptIn(row),
      archetype(row),
      partOf(row),
      delivers(row),
      ...row.maintainers.map(({ name }) => name),
    ],
    columns: [
      {
        id: 'archetype',
        label: t('register.colArchetype'),
        cell: archetype,
        sortKey: archetype,
        groupOf: archetype,
      },
      { id: 'partOf', label: t('register.colPartOf'), cell: partOf, sortKey: partOf, groupOf: partOf },
      {
        id: 'hosts',
        label: t('register.colHosts'),
        width: 'minmax(4rem, 7.5rem)',
        cell: ({ hosts }) => hosts,
        sortKey: ({ hosts }) => hosts,
      },
      { id: 'delivers', label: t('register.colDelivers'), cell: delivers, sortKey: delivers },
      { ...keptInColumn(words, 'technologyRegister.colMaster'), extra: true },
      findingsColumn(words, 'technologyRegister.colFindings'),
    ],
    groupings: ['archetype', 'master', 'partOf', 'findings'],
    filters: [
      {
        id: 'archetype',
        label: t('register.colArchetype'),
        options: Object.entries(PLATFORM_ARCHETYPE_LABEL).map(([value, label]) => ({
          value,
          label: t(label),
        })),
        valueOf: ({ platformArchetype = 'service' }) => platformArchetype,
      },
      findingsFilter(words),
    ],
    instancesOf: words.instancesOf,
    factsOf: (row) => [
      [t('register.colMaster'), keptIn(row)],
      [t('register.colArchetype'), archetype(row)],
      [t('register.colPartOf'), partOf(row)],
      [t('register.colHosts'), row.hosts],
      [t('register.colDelivers'), delivers(row)],
      [t('register.colForService'), row.service?.name],
      [t('register.colMaintained'), row.maintainers.length > 0 && maintainedBy(row)],
      [t('register.colDrawn'), drawnIn(row)],
    ],
  }
}
