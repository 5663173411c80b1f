import '../tabs/spoken.css'
import type { ListColumn, ListSort } from './listRows.ts'

interface ListHeaderProps {
  columns: readonly ListColumn[]
  itemLabel?: string | undefined
  itemSortable?: boolean | undefined
  sort?: ListSort | null | undefined
  onSort?: ((sort: ListSort) => void) | undefined
  /** Absent where rows cannot be ticked. */
  tickWord: string | undefined
}

export function ListHeader({
  columns,
  itemLabel = '',
  itemSortable,
  sort,
  onSort,
  tickWord,
}: ListHeaderProps) {
  const item = { id: '', label: itemLabel, sortable: itemSortable }
  return (
    <div role="rowgroup" className="kit-list__heads">
      <div role="row" className="kit-list__head">
        {tickWord !== undefined && (
          <div role="columnheader">
            <span className="kit-spoken">{tickWord}</span>
          </div>
        )}
        {[item, ...columns].map((column) => (
          <ColumnHead key={column.id} column={column} sort={sort} onSort={onSort} />
        ))}
      </div>
    </div>
  )
}

interface ColumnHeadProps {
  column: ListColumn
  sort: ListSort | null | undefined
  onSort: ((sort: ListSort) => void) | undefined
}

function ColumnHead({ column: { id, label, sortable, guide }, sort, onSort }: ColumnHeadProps) {
  if (!sortable) {
    return (
      <div role="columnheader" data-guide={guide}>
        {label}
      </div>
    )
  }
  const order = sort?.column === id ? (sort.descending ? 'descending' : 'ascending') : 'none'
  const face = `${label}${{ ascending: ' ↑', descending: ' ↓', none: '' }[order]}`
  return (
    <div role="columnheader" aria-sort={order} data-guide={guide}>
      {onSort ? (
        <button type="button" onClick={() => onSort({ column: id, descending: order === 'ascending' })}>
          {face}
        </button>
      ) : (
        face
      )}
    </div>
  )
}
