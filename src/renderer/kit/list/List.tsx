import '../buttons/link.css'
import './list.css'
import '../fields/tick.css'
import { type CSSProperties, type DragEvent, type ReactNode, useMemo, useRef } from 'react'

import { useStrings } from '../language/useStrings.ts'
import { GroupHead, type TickState } from './GroupHead.tsx'
import type { ListDensity } from './listDensity.ts'
import { ListHeader } from './ListHeader.tsx'
import { idOf, isHead, listKeys, rowKey } from './listKeys.ts'
import type { ListColumn, ListGroup, ListSort } from './listRows.ts'
import { ListRowView } from './ListRowView.tsx'
import { useListActs } from './useListActs.ts'
import { type ListFolds, useListFolds } from './useListFolds.ts'
import { useFollowSelected, useRovingFocus } from './useRovingFocus.ts'
import { type ListTicks, type Ticks, useTicks } from './useTicks.ts'

export interface ListProps extends ListFolds, ListTicks {
  label: string
  groups: readonly ListGroup[]
  /** Texts take up to three lines. */
  wrap?: boolean | undefined
  /** In place of the person's own density. */
  density?: ListDensity | undefined
  columns?: readonly ListColumn[] | undefined
  itemLabel?: string | undefined
  itemSortable?: boolean | undefined
  sort?: ListSort | null | undefined
  /** The caller orders the rows. */
  onSort?: ((sort: ListSort) => void) | undefined
  selectedId?: string | null | undefined
  onOpen?: ((row: string) => void) | undefined
  /** What can be done with the ticked rows. */
  bulkActions?: ReactNode
  /** Opens a group by its head, which then folds by its caret only. */
  onOpenGroup?: ((group: string) => void) | undefined
  onRowDragStart?: ((row: string, drag: DragEvent) => void) | undefined
  empty?: ReactNode
  more?: ReactNode
  /** The rows are ways on to other places. */
  doors?: boolean | undefined
  'data-guide'?: string | undefined
  rowGuide?: string | undefined
}

const NO_COLUMNS: readonly ListColumn[] = []

/** Rows in the order given. It is one tab stop, and a press or Enter opens a row. */
export function List(list: ListProps) {
  const { label, groups, columns = NO_COLUMNS, wrap, density, doors } = list
  const selectedId = list.selectedId ?? undefined
  const grid = useRef<HTMLDivElement>(null)
  const { folded, fold } = useListFolds(list)
  const keys = useMemo(() => listKeys(groups, folded), [groups, folded])
  const rows = useMemo(() => keys.filter((key) => !isHead(key)).map(idOf), [keys])
  const ticks = useTicks(list, rows)
  const focus = useRovingFocus(grid, keys, selectedId === undefined ? undefined : rowKey(selectedId))
  useFollowSelected(grid, selectedId)
  const acts = useListActs(list, { keys, folded, fold, ticks, focusKey: focus.focusKey })

  const { t } = useStrings()
  const words = { tick: t('kit.list.tick'), unread: t('kit.list.unread') }
  const isTree = groups.some((group) => group.label || group.rows.some((row) => row.depth !== undefined))
  const isEmpty = groups.every((group) => group.rows.length === 0)
  const tracks = [...(ticks ? ['var(--s-5)'] : []), NAMES, ...columns.map(({ width }) => width ?? FREE)]

  return (
    <div
      className="kit-list"
      data-guide={list['data-guide']}
      data-density={density}
      data-wrap={wrap || undefined}
      data-doors={doors || undefined}
    >
      {ticks && ticks.checked.size > 0 && <BulkBar ticks={ticks}>{list.bulkActions}</BulkBar>}
      {isEmpty ? (
        list.empty
      ) : (
        <div
          ref={grid}
          role={isTree ? 'treegrid' : 'grid'}
          aria-label={label}
          aria-multiselectable={ticks && true}
          className="kit-list__grid"
          data-fitted={columns.some(({ width }) => width?.includes('content')) || undefined}
          // A style that asked the heads for it would look through all rows again for each of them.
          data-many={tracks.length > 3 || undefined}
          style={{ '--tracks': tracks.join(' ') } as CSSProperties}
          onFocus={focus.onFocus}
          onBlur={focus.onBlur}
          {...acts}
        >
          {columns.length > 0 && <ListHeader {...list} columns={columns} tickWord={ticks && words.tick} />}
          {groups.map((group) => (
            <div key={group.id} role="rowgroup" className="kit-list__rows">
              {group.label && (
                <GroupHead
                  id={group.id}
                  label={group.label}
                  count={group.count ?? group.rows.length}
                  folded={folded.has(group.id)}
                  selected={group.id === selectedId}
                  stop={focus.stop}
                  ticked={ticks && tickState(group, ticks.checked)}
                />
              )}
              {!folded.has(group.id) &&
                group.rows.map((row) => (
                  <ListRowView
                    key={row.id}
                    row={row}
                    columns={columns}
                    level={levelOf(group.label, row.depth)}
                    selected={row.id === selectedId}
                    isStop={focus.stop === rowKey(row.id)}
                    ticked={ticks?.checked.has(row.id)}
                    draggable={list.onRowDragStart !== undefined}
                    guide={row.guide ?? list.rowGuide}
                    tickWord={words.tick}
                    unreadWord={words.unread}
                  />
                ))}
            </div>
          ))}
        </div>
      )}
      {list.more}
    </div>
  )
}

const FREE = 'minmax(0, 1fr)'
/** With large text it is the names that must stay readable. */
const NAMES = 'minmax(min(9rem, 40%), 1fr)'

function BulkBar({ ticks, children }: { ticks: Ticks; children: ReactNode }) {
  const { t } = useStrings()
  return (
    <div role="group" aria-label={t('kit.list.bulk')} className="kit-list__bulk">
      <strong aria-live="polite">{t('kit.list.ticked', { count: ticks.checked.size })}</strong>
      {children}
      <button type="button" className="kit-link" onClick={ticks.clear}>
        {t('kit.list.clearTicks')}
      </button>
    </div>
  )
}

function levelOf(group: string, depth: number | undefined): number | undefined {
  if (group) return 2 + (depth ?? 0)
  return depth === undefined ? undefined : 1 + depth
}

function tickState({ rows }: ListGroup, checked: ReadonlySet<string>): TickState {
  const count = rows.filter((row) => checked.has(row.id)).length
  if (count === 0) return 'false'
  return count === rows.length ? 'true' : 'mixed'
}
