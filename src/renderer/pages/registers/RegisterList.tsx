import { type ReactNode, useDeferredValue, useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListPage, type ListPageProps } from '#renderer/kit/list/ListPage.tsx'
import type { ListColumn, ListRow } from '#renderer/kit/list/listRows.ts'
import { didYouMean, filterOf, FRESH_VIEW, listed } from '#renderer/kit/list/listView.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import type { RegisterRecord } from '#renderer/model/registers/registerRecords.ts'
import { useUnreadWithin } from '#renderer/records/unread/unreadRecords.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePlaceListView } from '#renderer/shell/places/usePlaceListView.ts'

import { RegisterPreview } from './RegisterPreview.tsx'
import { groupingsOf, readersOf, type RegisterTab } from './tabs/registerTab.ts'

/** Fewer rows are read faster than they are filtered. */
const FEW = 12

interface RegisterListProps<Row extends RegisterRecord> {
  readonly tab: RegisterTab<Row>
  readonly head: Pick<ListPageProps, 'about' | 'tabs' | 'title'>
}

export function RegisterList<Row extends RegisterRecord>({ tab, head }: RegisterListProps<Row>) {
  const { t } = useStrings()
  const { moves } = useParts()
  const [view, setView] = usePlaceListView()
  // While somebody types, the letters come first and the rows when there is time.
  const looked = useDeferredValue(view)
  const unread = useUnreadWithin(usePlace().scope)
  const { rows, columns, filters } = tab

  const readers = useMemo(() => readersOf(tab), [tab])
  const groups = useMemo(() => listed(rows, looked, readers), [rows, looked, readers])
  const drawn = useDrawn(tab)
  const shownColumns = useShownColumns(tab, view.columns?.join())
  const shown = groups.flatMap((group) => group.rows)

  if (rows.length === 0) {
    return (
      <ListPage {...head}>
        <PageState
          state="empty"
          title={tab.emptyTitle}
          body={t('register.emptyBody')}
          {...unread}
          action={{ label: t('register.emptyGo'), onPress: moves.close }}
        />
      </ListPage>
    )
  }

  const mayFilter = rows.length >= FEW || Object.keys(view.filters).length > 0 || view.group !== null
  return (
    <ListPage
      {...head}
      filter={{
        findLabel: t('register.find'),
        ...filterOf(view, setView),
        ...(mayFilter && {
          fields: filters.filter(({ options }) => options.length > 0),
          groups: groupingsOf(tab),
          group: view.group,
          onGroup: (group) => setView({ ...view, group }),
        }),
        columns,
        shownColumns: shownColumns.map(({ id }) => id),
        onColumns: (chosen) => setView({ ...view, columns: chosen }),
        onReset: () => setView(FRESH_VIEW),
        shown: { count: shown.length, total: rows.length },
      }}
    >
      <List
        label={tab.itemLabel}
        itemLabel={tab.itemLabel}
        itemSortable
        columns={shownColumns}
        sort={view.sort ?? OWN_ORDER}
        onSort={(sort) => setView({ ...view, sort: sort.column || sort.descending ? sort : null })}
        rowGuide={tab.rowGuide}
        groups={groups.map((group) => ({ ...group, rows: group.rows.map(({ id }) => drawn.get(id)!) }))}
        selectedId={view.select}
        onOpen={(select) => setView({ ...view, select })}
        empty={<NothingMatches tab={tab} />}
      />
      <RegisterPreview tab={tab} shown={shown} />
    </ListPage>
  )
}

/** By name, as the rows come. */
const OWN_ORDER = { column: '', descending: false }

/** Each row is made once, so that filtering thousands draws none of those that stay again. */
function useDrawn<Row extends RegisterRecord>({ rows, columns }: RegisterTab<Row>) {
  return useMemo(
    () =>
      new Map(
        rows.map((row): [string, ListRow] => [
          row.id,
          {
            id: row.id,
            text: row.name,
            cells: Object.fromEntries(columns.map(({ id, cell }): [string, ReactNode] => [id, cell(row)])),
          },
        ]),
      ),
    [rows, columns],
  )
}

function useShownColumns<Row extends RegisterRecord>(
  { columns }: RegisterTab<Row>,
  /** Their ids with commas between them; absent is the list's own choice. */
  chosen: string | undefined,
): readonly ListColumn[] {
  return useMemo(() => {
    const ids = chosen?.split(',')
    return columns
      .filter(({ id, extra }) => ids?.includes(id) ?? !extra)
      .map(({ id, label, width, guide }) => ({ id, label, width, guide, sortable: true }))
  }, [columns, chosen])
}

function NothingMatches<Row extends RegisterRecord>({ tab }: { readonly tab: RegisterTab<Row> }) {
  const { t } = useStrings()
  const [view, setView] = usePlaceListView()
  const find = view.find.trim()
  const meant = didYouMean(find, tab.rows.flatMap(tab.wordsOf))
  const isFiltered = Object.keys(view.filters).length > 0
  const said = isFiltered ? 'register.noMatchAll' : 'register.noMatch'
  return (
    <div className="registers__none">
      <p role="status">{t(find === '' ? 'register.noMatchFilters' : said, { query: find })}</p>
      {meant !== null && (
        <Button onClick={() => setView({ ...view, find: meant })}>
          {t('register.didYouMean', { word: meant })}
        </Button>
      )}
      <Button onClick={() => setView({ ...view, find: '', filters: {} })}>{t('register.clearFind')}</Button>
    </div>
  )
}
