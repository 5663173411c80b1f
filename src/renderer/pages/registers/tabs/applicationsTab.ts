import { LIFECYCLE_LABEL } from '#renderer/model/kinds/lifecycle.ts'
import type { RegisterRow } from '#renderer/model/registers/registerRows.ts'
import { byId } from '#shared/order.ts'
import { LIFECYCLE_ORDER } from '#shared/vocabulary.ts'

import { findingsColumn, findingsFilter } from './findingsColumn.tsx'
import { keptInColumn } from './keptInColumn.ts'
import type { RegisterTab } from './registerTab.ts'
import { lastDay, type RegisterWords } from './registerWords.ts'

export function applicationsTab(
  rows: readonly RegisterRow[],
  words: RegisterWords,
): RegisterTab<RegisterRow> {
  const { t, keptIn, owner, lifecycle, phase, drawnIn, nobody, nameOfScope } = words
  const distinct = (read: (row: RegisterRow) => string | undefined) =>
    [...new Set(rows.flatMap((row) => read(row) || []))].toSorted(byId)
  return {
    rows,
    itemLabel: t('register.colName'),
    emptyTitle: t('register.emptyTitle'),
    listWord: t('register.listApplications'),
    rowGuide: 'register.row',
    openRowGuide: 'register.openRow',
    wordsOf: (row) => [
      row.name,
      row.id,
      keptIn(row),
      row.category ?? '',
      lifecycle(row),
      owner(row),
      row.vendor ?? '',
      row.technology ?? '',
    ],
    columns: [
      keptInColumn(words, 'register.colMaster'),
      {
        id: 'category',
        label: t('register.colCategory'),
        extra: true,
        cell: ({ category }) => category,
        sortKey: ({ category = null }) => category,
        groupOf: ({ category }) => category ?? nobody,
      },
      {
        id: 'lifecycle',
        label: t('register.colLifecycle'),
        cell: lifecycle,
        sortKey: ({ lifecycle: now = 'live', lifecycleDates = {} }) => lastDay(lifecycleDates) ?? now,
        groupOf: phase,
      },
      { id: 'owner', label: t('register.colOwner'), cell: owner, sortKey: owner, groupOf: owner },
      {
        id: 'vendor',
        label: t('register.colVendor'),
        extra: true,
        cell: ({ vendor }) => vendor,
        sortKey: ({ vendor = null }) => vendor,
      },
      {
        id: 'technology',
        label: t('register.colTechnology'),
        extra: true,
        cell: ({ technology }) => technology,
        sortKey: ({ technology = null }) => technology,
      },
      {
        id: 'drawn',
        label: t('register.colDrawn'),
        guide: 'register.colDrawn',
        extra: true,
        cell: drawnIn,
        sortKey: (row) => row.drawnIn.length,
      },
      findingsColumn(words, 'register.colFindings'),
    ],
    filters: [
      {
        id: 'lifecycle',
        label: t('register.colLifecycle'),
        options: LIFECYCLE_ORDER.map((value) => ({ value, label: t(LIFECYCLE_LABEL[value]) })),
        valueOf: ({ lifecycle: now = 'live' }) => now,
      },
      {
        id: 'owner',
        label: t('register.colOwner'),
        options: [
          { value: 'nobody', label: nobody },
          { value: 'unit', label: t('register.ownerIsUnit') },
          { value: 'named', label: t('register.ownerIsName') },
          { value: 'outside', label: t('register.ownerIsOutside') },
        ],
        valueOf({ outside, owner: { kind } }) {
          if (outside) return 'outside'
          return kind === 'none' ? 'nobody' : kind
        },
      },
      {
        id: 'category',
        label: t('register.colCategory'),
        options: distinct(({ category }) => category).map((value) => ({ value, label: value })),
        valueOf: ({ category = '' }) => category,
      },
      {
        id: 'master',
        label: t('register.colMaster'),
        options: distinct(({ master }) => master).map((value) => ({ value, label: nameOfScope(value) })),
        valueOf: ({ master = '' }) => master,
      },
      findingsFilter(words),
    ],
    instancesOf: words.instancesOf,
    factsOf: (row) => [
      [t('register.colMaster'), keptIn(row)],
      [t('register.colOwner'), owner(row)],
      [t('register.colCategory'), row.category],
      [t('register.colLifecycle'), lifecycle(row)],
      [t('register.colVendor'), row.vendor],
      [t('register.colTechnology'), row.technology],
      [t('register.colHostedOn'), row.hostedOn.join(', ')],
      [t('register.colUses'), row.uses.join(', ')],
      [t('register.colDrawn'), drawnIn(row)],
    ],
  }
}
