import { type CSSProperties, memo } from 'react'

import { CaretIcon } from '../icons/ActIcons.tsx'
import { Mark } from '../marks/Mark.tsx'
import type { CellOf, IsAbsent, MatrixAnswer, MatrixCell } from './matrixRecords.ts'
import { type DrawnColumn, type ShownRow, isGroupEdge } from './matrixShape.ts'

interface MatrixWords {
  readonly cellMenu: string
  readonly empty: string
  readonly foldable: string
}

interface MatrixRowViewProps {
  at: number
  row: ShownRow
  columns: readonly DrawnColumn[]
  answers: readonly MatrixAnswer[]
  cellOf: CellOf
  absent: IsAbsent | undefined
  /** The column of the grid's tab stop, when it lies in this row. */
  stop: number | undefined
  crossed: boolean
  /** The column selected in this row; empty when it is the whole row. */
  selected: string | undefined
  hasMenu: boolean
  words: MatrixWords
}

/** Drawn again only when something in its own row changes. */
export const MatrixRowView = memo(function MatrixRowView(line: MatrixRowViewProps) {
  const { at, row, columns, answers, stop, crossed, selected, words } = line
  return (
    <div
      role="row"
      className="kit-matrix__row"
      data-row={at}
      data-heading={row.heading || undefined}
      data-crossed={crossed || undefined}
      data-picked={selected !== undefined || undefined}
    >
      <div
        role="rowheader"
        className="kit-matrix__name"
        tabIndex={stop === -1 ? 0 : -1}
        style={{ '--depth': row.depth } as CSSProperties}
        {...(row.foldable && {
          'aria-expanded': !row.folded,
          'aria-label': `${row.label}, ${words.foldable}`,
        })}
      >
        <span className="kit-matrix__caret">{row.foldable && <CaretIcon size={10} />}</span>
        <span title={row.label}>{row.label}</span>
        {row.mark}
      </div>
      {answers.map((answer, index) => (
        <div
          key={answer.label}
          role="gridcell"
          className="kit-matrix__answer"
          style={{ '--answer': index } as CSSProperties}
        >
          {answer.of(row.id)}
        </div>
      ))}
      {columns.map((column, index) => cellView(column, index, line))}
    </div>
  )
})

/** No component of its own: a grid has thousands. */
function cellView(column: DrawnColumn, index: number, line: MatrixRowViewProps) {
  const { row, columns, cellOf, absent, stop, selected, hasMenu, words } = line
  const isAbsent = column.kind === 'column' && absent?.(row.id, column.id) === true
  // Of thousands of cells few have any of these, and a property that is not there costs nothing.
  const place = {
    ...(stop === index && { tabIndex: 0 }),
    ...(isGroupEdge(columns, index) && { 'data-edge': true }),
  }
  const name = `${row.label}, ${column.label}`
  if (column.kind === 'folded' || isAbsent) {
    return (
      <div
        key={column.kind + column.id}
        role="gridcell"
        aria-label={name}
        {...place}
        {...(isAbsent ? { 'data-absent': true } : { 'data-folded': true })}
      />
    )
  }

  const cell = cellOf(row.id, column.id)
  const isSelected = selected === column.id
  const menu = isSelected && hasMenu && (
    <button type="button" className="kit-matrix__menu" aria-label={words.cellMenu} tabIndex={-1}>
      ⋯
    </button>
  )
  // A text that is an element's only child costs half as much to draw.
  return (
    <div
      key={column.kind + column.id}
      role="gridcell"
      aria-label={`${name}: ${cell ? said(cell) : words.empty}`}
      {...place}
      {...(isSelected && { 'aria-selected': true })}
      {...(cell && looksOf(cell))}
    >
      {!cell?.attention && !menu ? (
        cell?.show
      ) : (
        <>
          {cell?.show}
          {cell?.attention && <Mark kind="review" />}
          {menu}
        </>
      )}
    </div>
  )
}

const looksOf = ({ tone, attention, short, dashed }: MatrixCell) => ({
  ...(tone && { 'data-tone': tone }),
  ...(attention && { 'data-attention': true }),
  ...(short && { 'data-short': true }),
  ...(dashed && { 'data-dashed': true }),
})

/** Whoever speaks of the “3” that they see means this cell, so its name holds that too. */
function said({ show, meaning }: MatrixCell): string {
  const isHeard = typeof show !== 'string' || meaning.toLowerCase().includes(show.toLowerCase())
  return isHeard ? meaning : `${meaning}, ${show}`
}
