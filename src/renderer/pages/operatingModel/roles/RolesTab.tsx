import { useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { filterOf, FRESH_VIEW, listed } from '#renderer/kit/list/listView.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { newRole } from '../edits/newRecords.ts'
import { useOperating } from '../operatingParts.ts'
import { OperatingPreview } from './OperatingPreview.tsx'
import { OwnerRules } from './OwnerRules.tsx'
import { ROLE_READERS, roleRows } from './roleRows.ts'

/** Every role with where it stands, whom it reports to and what it answers for. */
export function RolesTab() {
  const { t } = useStrings()
  const { makeId } = useParts().props
  const { add, model, picked, readOnly, select } = useOperating()
  const [view, setView] = useState(FRESH_VIEW)

  const rows = useMemo(() => roleRows(model, t), [model, t])
  const groups = useMemo(() => listed(rows, view, ROLE_READERS), [rows, view])
  const shown = groups.flatMap((group) => group.rows)
  const columns = [
    { id: 'held', label: t('operating.heldIn') },
    { id: 'line', label: t('chart.lines') },
    { id: 'part', label: t('operating.part'), width: '10rem' },
  ]
  const shownColumns = columns.filter(({ id }) => view.columns?.includes(id) ?? true)

  return (
    <ListPage
      filter={{
        findLabel: t('operating.findRole'),
        ...filterOf(view, setView),
        fields: [
          {
            id: 'part',
            label: t('operating.part'),
            options: [
              { value: 'has', label: t('operating.hasPart') },
              { value: 'none', label: t('operating.noPartYet') },
            ],
          },
          {
            id: 'held',
            label: t('operating.heldIn'),
            options: [
              { value: 'held', label: t('operating.inSomeType') },
              { value: 'nowhere', label: t('operating.inNoType') },
            ],
          },
        ],
        columns,
        shownColumns: shownColumns.map(({ id }) => id),
        onColumns: (chosen) => setView({ ...view, columns: chosen }),
        onReset: () => setView(FRESH_VIEW),
        shown: { count: shown.length, total: rows.length },
      }}
      create={
        readOnly
          ? undefined
          : {
              label: t('operating.newRole'),
              guide: 'operating.newRole',
              onPress: () => add(newRole(t('operating.newRoleName'), makeId, model)),
            }
      }
    >
      {rows.length > 0 && <OwnerRules />}
      <List
        label={t('operating.roles')}
        itemLabel={t('operating.role')}
        itemSortable
        columns={shownColumns.map((column) => ({ ...column, sortable: true }))}
        sort={view.sort}
        onSort={(sort) => setView({ ...view, sort })}
        groups={groups.map((group) => ({
          ...group,
          rows: group.rows.map(({ id, name, held, line, part }) => ({
            id,
            text: name,
            cells: { held, line, part },
          })),
        }))}
        selectedId={picked?.item.id}
        onOpen={select}
        data-guide="operating.roleList"
        empty={
          <PageState
            state="empty"
            compact
            title={t(rows.length > 0 ? 'operating.noRolesFound' : 'operating.noRolesYet')}
          />
        }
      />
      {picked?.kind === 'role' && <OperatingPreview item={picked} ids={shown.map(({ id }) => id)} />}
    </ListPage>
  )
}
