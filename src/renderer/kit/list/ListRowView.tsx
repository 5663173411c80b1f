import '../tabs/spoken.css'
import { type CSSProperties, memo } from 'react'

import { rowKey } from './listKeys.ts'
import type { ListColumn, ListRow } from './listRows.ts'

interface ListRowViewProps {
  row: ListRow
  columns: readonly ListColumn[]
  level: number | undefined
  selected: boolean
  isStop: boolean
  /** Absent where rows cannot be ticked. */
  ticked: boolean | undefined
  draggable: boolean
  guide: string | undefined
  tickWord: string
  unreadWord: string
}

/** One of perhaps thousands: drawn again only when something of its own changes, and with no element to spare. */
export const ListRowView = memo(function ListRowView({
  row,
  columns,
  level,
  selected,
  isStop,
  ticked,
  draggable,
  guide,
  tickWord,
  unreadWord,
}: ListRowViewProps) {
  const { text, depth, indent, rail } = row
  return (
    <div
      role="row"
      className="kit-list__row"
      data-key={rowKey(row.id)}
      tabIndex={isStop ? 0 : -1}
      aria-level={level}
      aria-selected={selected || undefined}
      draggable={draggable || undefined}
      data-state={row.state}
      data-unread={row.unread || undefined}
      data-guide={guide}
      style={depth ? ({ '--depth': depth } as CSSProperties) : undefined}
      {...row.attributes}
    >
      {ticked !== undefined && (
        <div role="gridcell">
          <span
            role="checkbox"
            className="kit-tick"
            aria-checked={ticked}
            aria-label={`${tickWord}: ${text}`}
          />
        </div>
      )}
      <div
        role="gridcell"
        className="kit-list__item"
        style={indent ? ({ '--indent': indent } as CSSProperties) : undefined}
      >
        {rail && (
          <span
            className="kit-list__rail"
            data-tone={rail.tone}
            {...(rail.label ? { role: 'img', 'aria-label': rail.label } : { 'aria-hidden': true })}
          />
        )}
        {row.mark !== undefined && <span className="kit-list__mark">{row.mark}</span>}
        {row.code && <span className="kit-code">{row.code}</span>}
        <b title={text}>
          {row.unread ? (
            <>
              <span className="kit-spoken">{unreadWord}: </span>
              {text}
            </>
          ) : (
            text
          )}
        </b>
        {row.fact && <em title={row.fact}>{row.fact}</em>}
        {row.note !== undefined && <small>{row.note}</small>}
        {row.end !== undefined && (
          <span className="kit-list__end" data-controls="">
            {row.end}
          </span>
        )}
      </div>
      {columns.map(({ id }) => (
        <div key={id} role="gridcell">
          {row.cells?.[id]}
        </div>
      ))}
      {selected && row.actions !== undefined && (
        <div role="gridcell" className="kit-list__actions" data-controls="">
          {row.actions}
        </div>
      )}
    </div>
  )
})
