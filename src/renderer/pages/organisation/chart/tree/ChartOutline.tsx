import '#renderer/records/scopeTree/scopeTree.css'
import { type CSSProperties, type KeyboardEvent, type ReactNode, useMemo, useRef } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { rowKey } from '#renderer/kit/list/listKeys.ts'
import { useFollowSelected, useRovingFocus } from '#renderer/kit/list/useRovingFocus.ts'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'
import { OUTLINE_LIMITS } from '#renderer/shell/preferences/panelWidths.ts'

import { type OutlineRow, outlineKey, outlineRows } from './outlineRows.ts'

interface ChartOutlineProps {
  readonly units: readonly ChartUnit[]
  readonly folded: ReadonlySet<string>
  readonly onToggle: (unitId: string) => void
  readonly current: string | undefined
  readonly onPick: (unitId: string) => void
  /** At normal text size. */
  readonly width: { readonly width: number; onWidth(width: number): void }
  readonly find: ReactNode
  readonly foot: ReactNode
}

/** The names of the units beside their chart. */
export function ChartOutline(props: ChartOutlineProps) {
  const { units, folded, onToggle, current, onPick, find, foot } = props
  const { t } = useStrings()
  const tree = useRef<HTMLDivElement>(null)
  const rows = useMemo(() => outlineRows(units, folded), [units, folded])
  const keys = useMemo(() => rows.map(({ unit }) => rowKey(unit.id)), [rows])
  const roving = useRovingFocus(tree, keys, current && rowKey(current))
  useFollowSelected(tree, current)

  const press = (row: OutlineRow, event: KeyboardEvent) => {
    const act = outlineKey(rows, row, event.key)
    if (!act) return
    claimKey(event)
    if (act.pick) onPick(row.unit.id)
    if (act.toggle) onToggle(row.unit.id)
    if (act.focus !== undefined) roving.focusKey(rowKey(act.focus))
  }
  const fold = ({ unit, isShut }: OutlineRow) => {
    onToggle(unit.id)
    if (isShut) onPick(unit.id)
  }
  return (
    <OutlinePane {...props.width}>
      {find}
      {rows.length === 0 ? (
        <p className="kit-tree__empty">{t('chart.outlineEmpty')}</p>
      ) : (
        <div
          ref={tree}
          className="chart__rows"
          role="tree"
          aria-label={t('chart.outline')}
          onFocus={roving.onFocus}
          onBlur={roving.onBlur}
        >
          {rows.map((row) => (
            <Row
              key={row.unit.id}
              row={row}
              isCurrent={row.unit.id === current}
              isStop={rowKey(row.unit.id) === roving.stop}
              onPick={onPick}
              onFold={fold}
              onKeyDown={press}
            />
          ))}
        </div>
      )}
      {foot}
    </OutlinePane>
  )
}

interface RowProps {
  readonly row: OutlineRow
  readonly isCurrent: boolean
  readonly isStop: boolean
  readonly onPick: (unitId: string) => void
  readonly onFold: (row: OutlineRow) => void
  readonly onKeyDown: (row: OutlineRow, event: KeyboardEvent) => void
}

function Row({ row, isCurrent, isStop, onPick, onFold, onKeyDown }: RowProps) {
  const { t } = useStrings()
  const { unit, depth, isShut } = row
  const { id, name, children } = unit
  return (
    <div
      role="treeitem"
      className="kit-tree__row"
      style={{ '--depth': depth } as CSSProperties}
      tabIndex={isStop ? 0 : -1}
      aria-level={depth + 1}
      aria-expanded={children.length === 0 ? undefined : !isShut}
      aria-selected={isCurrent}
      aria-current={isCurrent || undefined}
      aria-label={name}
      title={name}
      data-key={rowKey(id)}
      onClick={() => onPick(id)}
      onKeyDown={(event) => onKeyDown(row, event)}
    >
      {children.length === 0 ? (
        <span className="kit-tree__fold" />
      ) : (
        <button
          type="button"
          className="kit-tree__fold"
          tabIndex={-1}
          aria-label={isShut ? t('chart.unfold', { name }) : t('chart.fold', { name })}
          onClick={(event) => {
            event.stopPropagation()
            onFold(row)
          }}
        >
          <CaretIcon />
        </button>
      )}
      <span className="kit-tree__name" aria-hidden>
        <span className="kit-tree__own">{name}</span>
      </span>
      {isShut && <small aria-hidden>{children.length}</small>}
    </div>
  )
}

function OutlinePane({
  width,
  onWidth,
  children,
}: ChartOutlineProps['width'] & { readonly children: ReactNode }) {
  const { t } = useStrings()
  const scale = useTextScale()
  const { default: normal, min, max } = OUTLINE_LIMITS
  return (
    <>
      <nav
        className="chart__outline"
        style={{ width: width * scale }}
        aria-label={t('chart.outline')}
        data-guide="chart.outline"
      >
        {children}
      </nav>
      <SeamResizer
        orientation="vertical"
        region="before"
        value={width * scale}
        min={Math.round(min * scale)}
        max={Math.round(max * scale)}
        defaultValue={Math.round(normal * scale)}
        onChange={(next) => onWidth(Math.round(next / scale))}
        label={t('chart.resizeOutline')}
      />
    </>
  )
}
