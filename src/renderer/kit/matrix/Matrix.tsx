import './matrix.css'
import {
  type CSSProperties,
  type PointerEvent,
  type RefObject,
  useDeferredValue,
  useMemo,
  useRef,
  useState,
} from 'react'

import { useStrings } from '../language/useStrings.ts'
import { Menu } from '../surfaces/Menu.tsx'
import { placeAround } from './matrixCells.ts'
import { MatrixHeads } from './MatrixHeads.tsx'
import type { MatrixPlace } from './matrixKeys.ts'
import { focusLine, pointerLine } from './matrixLine.ts'
import { MatrixLine } from './MatrixLine.tsx'
import type { CellOf, MatrixAnswer, MatrixColumn, MatrixColumnGroup, MatrixRow } from './matrixRecords.ts'
import { MatrixRowView } from './MatrixRowView.tsx'
import { drawnColumns, drawnRows } from './matrixShape.ts'
import { useCellMenu } from './useCellMenu.ts'
import { useDeselectOutside } from './useDeselectOutside.ts'
import { useFolded } from './useFolded.ts'
import { useMarksMore } from './useMarksMore.ts'
import { type MatrixCallbacks, useMatrixActs } from './useMatrixActs.ts'
import { useMatrixFocus } from './useMatrixFocus.ts'

export interface MatrixProps extends MatrixCallbacks {
  label: string
  /** The words in the corner. */
  rowHeading: string
  rows: readonly MatrixRow[]
  columns: readonly MatrixColumn[]
  columnGroups?: readonly MatrixColumnGroup[] | undefined
  cellOf: CellOf
  answer?: MatrixAnswer | undefined
  answers?: readonly MatrixAnswer[] | undefined
  /** Added to the line while a cell has the focus and the page takes keys. */
  hint?: string | undefined
  defaultFoldedRows?: Iterable<string> | undefined
  defaultFoldedGroups?: Iterable<string> | undefined
  onFoldRow?: ((row: string, folded: boolean) => void) | undefined
  onFoldGroup?: ((group: string, folded: boolean) => void) | undefined
  /** Drawn as crossed wherever the focus is. */
  litColumn?: string | undefined
  wrapRows?: boolean | undefined
  groupBand?: boolean | undefined
  rotateHeads?: boolean | undefined
  /** An element elsewhere that works on the selected cell: presses in it keep the selection. */
  companion?: RefObject<Element | null> | undefined
  'data-guide'?: string | undefined
}

const NO_GROUPS: readonly MatrixColumnGroup[] = []
const NO_ANSWERS: readonly MatrixAnswer[] = []

/** More rows than a screen shows. Hundreds of them have ten thousands of cells, for which nobody should wait. */
const AT_FIRST = 40

/** Rows against columns with one cell at each crossing. It writes nothing: the page is asked to. */
export function Matrix(matrix: MatrixProps) {
  const { t } = useStrings()
  const { columnGroups = NO_GROUPS, cellOf, absent, selected, answer, pressWrites } = matrix
  const around = useRef<HTMLDivElement>(null)
  const scroller = useRef<HTMLDivElement>(null)
  const grid = useRef<HTMLDivElement>(null)

  const [foldedRows, foldRow] = useFolded(matrix.defaultFoldedRows, matrix.onFoldRow)
  const [foldedGroups, foldGroup] = useFolded(matrix.defaultFoldedGroups, matrix.onFoldGroup)
  const rows = useMemo(() => drawnRows(matrix.rows, foldedRows), [matrix.rows, foldedRows])
  const columns = useMemo(
    () => drawnColumns(matrix.columns, columnGroups, foldedGroups),
    [matrix.columns, columnGroups, foldedGroups],
  )
  const answers = useMemo(
    () => (answer ? [answer, ...(matrix.answers ?? NO_ANSWERS)] : (matrix.answers ?? NO_ANSWERS)),
    [answer, matrix.answers],
  )

  const at = {
    row: rows.findIndex((row) => row.id === selected?.row),
    column: columns.findIndex((column) => column.kind === 'column' && column.id === selected?.column),
  }
  const isWhole = useDeferredValue(true, rows.length <= AT_FIRST)
  const drawn = isWhole ? rows : rows.slice(0, Math.max(AT_FIRST, at.row + 1))
  const focus = useMatrixFocus(grid, {
    rows,
    columns,
    answers: answers.length,
    selected: at.row >= 0 && at.column >= 0 ? { ...at, key: JSON.stringify(selected) } : undefined,
  })
  const pointer = usePointerCell(answers.length)
  const menu = useCellMenu(pressWrites, matrix.onSelect)
  const acts = useMatrixActs(matrix, {
    rows,
    columns,
    answers: answers.length,
    moveTo: focus.moveTo,
    foldRow,
    foldGroup,
    openMenu: menu.open,
  })
  useDeselectOutside(selected !== undefined, { inside: around, ...matrix })
  useMarksMore(scroller)

  const words = useMemo(
    () => ({
      cellMenu: t('kit.matrix.cellMenu'),
      empty: t('kit.matrix.empty'),
      foldable: t('kit.matrix.foldable'),
    }),
    [t],
  )
  const reading = { rows, columns, cellOf, absent, t }
  const { place, isInside } = focus
  // A whole row that is picked has no cell to cross at.
  const crossing = isInside || (at.row >= 0 && at.column >= 0) ? place : undefined
  const takesKeys = matrix.keys && columns[place.column]?.kind === 'column' && place.row >= 0
  const tracks = `repeat(${Math.max(1, columns.length)}, var(--column-size))`
  const answerTracks = answers.length > 0 ? `repeat(${answers.length}, var(--answer-width))` : ''

  return (
    <div ref={around} className="kit-matrix" data-guide={matrix['data-guide']}>
      <div ref={scroller} className="kit-matrix__scroll">
        <div
          ref={grid}
          role="grid"
          aria-label={matrix.label}
          aria-busy={!isWhole || undefined}
          className="kit-matrix__grid"
          data-wrap={matrix.wrapRows || undefined}
          data-rotated={matrix.rotateHeads || undefined}
          style={
            {
              '--tracks': `var(--names) ${answerTracks} ${tracks}`,
              '--answers': answers.length,
              '--columns': columns.length,
            } as CSSProperties
          }
          onFocus={focus.onFocus}
          onBlur={focus.onBlur}
          {...pointer.watch}
          {...acts}
        >
          <MatrixHeads
            rowHeading={matrix.rowHeading}
            columns={columns}
            groups={columnGroups}
            answers={answers}
            band={matrix.groupBand === true && columnGroups.length > 0}
            stop={place.row < 0 ? place.column : undefined}
            isCrossed={isCrossed}
            opens={matrix.onOpenColumn !== undefined}
          />
          <div role="rowgroup" className="kit-matrix__rows">
            {drawn.map((row, index) => (
              <MatrixRowView
                key={row.id}
                at={index}
                row={row}
                columns={columns}
                answers={answers}
                cellOf={cellOf}
                absent={absent}
                stop={place.row === index ? place.column : undefined}
                crossed={crossing?.row === index}
                selected={selected?.row === row.id ? selected.column : undefined}
                hasMenu={pressWrites !== undefined}
                words={words}
              />
            ))}
            {columns.map(
              (column, index) =>
                (isCrossed(index) || index === pointer.place?.column) && (
                  <div
                    key={column.kind + column.id}
                    role="presentation"
                    className="kit-matrix__strip"
                    data-hovered={!isCrossed(index) || undefined}
                    style={{ '--at': index } as CSSProperties}
                  />
                ),
            )}
          </div>
        </div>
      </div>
      <MatrixLine
        text={pointer.place ? pointerLine(pointer.place, reading) : isInside ? focusLine(place, reading) : ''}
        hint={!pointer.place && isInside && takesKeys ? matrix.hint : undefined}
      />
      {menu.anchor && (
        <Menu open anchorEl={menu.anchor} label={words.cellMenu} items={menu.entries} onClose={menu.close} />
      )}
    </div>
  )

  function isCrossed(index: number): boolean {
    const column = columns[index]
    return index === crossing?.column || (column?.kind === 'column' && column.id === matrix.litColumn)
  }
}

function usePointerCell(answers: number) {
  const [place, setPlace] = useState<MatrixPlace>()

  function onPointerOver({ target }: PointerEvent) {
    const entered = placeAround(target, answers)
    const same = entered?.row === place?.row && entered?.column === place?.column
    if (!same) setPlace(entered)
  }
  return { place, watch: { onPointerOver, onPointerLeave: () => setPlace(undefined) } }
}
