/*
 * Turns key presses, clicks and context-menu requests on the grid's element into moves of the tab
 * stop, folds, an open cell menu and the page's callbacks. The handlers look up the place that the
 * event came from and branch on it: a negative row is the heading row, a negative column holds the
 * row names, and the rest are cells. A callback or menu that takes a pick gets it from pickAt,
 * which keeps out group columns and absent cells. The hook holds no state of its own, so rows,
 * columns and selection are those of the latest render.
 */
import type { KeyboardEvent, MouseEvent } from 'react'

import { claimKey, commandKey } from '../keys/keyClaims.ts'
import { cellAt, placeAround } from './matrixCells.ts'
import { type MatrixPlace, placeByKey } from './matrixKeys.ts'
import type { IsAbsent, MatrixPick, PressWrites } from './matrixRecords.ts'
import { type DrawnColumn, type ShownRow, groupOf } from './matrixShape.ts'

export interface MatrixCallbacks {
  absent?: IsAbsent | undefined
  selected?: MatrixPick | undefined
  onSelect?: ((pick: MatrixPick) => void) | undefined
  onDeselect?: (() => void) | undefined
  /** The letter keys that the page takes, in lower case. */
  keys?: readonly string[] | undefined
  onKey?: ((pick: MatrixPick, key: string) => void) | undefined
  /** Pressing the selected cell again writes its next value. */
  pressWrites?: PressWrites | undefined
  onOpenRow?: ((row: string) => void) | undefined
  /** A row that folds opens by its name, and folds by its caret. */
  openFoldable?: boolean | undefined
  onOpenColumn?: ((column: string) => void) | undefined
}

interface MatrixStanding {
  rows: readonly ShownRow[]
  columns: readonly DrawnColumn[]
  answers: number
  moveTo: (place: MatrixPlace) => void
  foldRow: (row: string) => void
  foldGroup: (group: string) => void
  openMenu: (pick: MatrixPick, cell: HTMLElement | undefined) => void
}

/** What keys and presses do in the grid. */
export function useMatrixActs(page: MatrixCallbacks, grid: MatrixStanding) {
  const { rows, columns, answers } = grid
  const { selected, pressWrites: writes } = page

  // Gives nothing for a place outside the arrays, index -1 included, for a column of another kind,
  // or for a cell that the page calls absent.
  function pickAt({ row: at, column: over }: MatrixPlace): MatrixPick | undefined {
    const row = rows[at]
    const column = columns[over]
    if (!row || column?.kind !== 'column' || page.absent?.(row.id, column.id)) return undefined
    return { row: row.id, column: column.id }
  }

  /** The focus stays with the group, whose columns come and go. */
  function turnGroup(group: string) {
    // Row -1 is the heading row, and the index is that of the group's first column as drawn before
    // the fold.
    grid.moveTo({ row: -1, column: columns.findIndex((column) => groupOf(column) === group) })
    grid.foldGroup(group)
  }

  function openColumn(column: DrawnColumn | undefined) {
    const group = groupOf(column)
    // Without a page handler, a press on a column that belongs to a group folds the group instead.
    if (page.onOpenColumn && column?.kind === 'column') page.onOpenColumn(column.id)
    else if (group !== undefined) turnGroup(group)
  }

  function openRow(row: ShownRow | undefined, folds: boolean) {
    if (!row) return
    // A row that cannot fold is opened whatever the caller asks.
    if (row.foldable && folds) grid.foldRow(row.id)
    else page.onOpenRow?.(row.id)
  }

  function onKeyDown(press: KeyboardEvent<HTMLElement>) {
    const { target, currentTarget } = press
    const from = placeAround(target, answers)
    // A control in a cell or a name has its keys to itself.
    if (!from || target !== cellAt(currentTarget, from, answers)) return

    // Moves come first, so a key that placeByKey answers never reaches the branches below.
    const to = placeByKey(press.key, from, { rows: rows.length, columns: columns.length }, commandKey(press))
    if (to) {
      press.preventDefault()
      return grid.moveTo(to)
    }
    if (press.key === 'Escape') {
      // With nothing to deselect, Escape stays unclaimed.
      if (!selected || !page.onDeselect) return
      claimKey(press)
      return page.onDeselect()
    }
    const opens = press.key === 'Enter' || press.key === ' '
    if (opens && (from.row < 0 || from.column < 0)) {
      press.preventDefault()
      // A key cannot aim at the caret, so a foldable row folds here even when openFoldable is set.
      return from.row < 0 ? openColumn(columns[from.column]) : openRow(rows[from.row], true)
    }
    actOnCell(press, from)
  }

  function actOnCell(press: KeyboardEvent<HTMLElement>, from: MatrixPlace) {
    if (rows[from.row] === undefined || columns[from.column]?.kind !== 'column') return
    const pick = pickAt(from)
    const asksMenu = press.key === 'ContextMenu' || (press.key === 'F10' && press.shiftKey)
    // Enter is used up even on an absent cell. The menu keys are taken only where presses write;
    // elsewhere they keep what the browser does with them.
    if (press.key === 'Enter' || (writes && asksMenu)) {
      press.preventDefault()
      if (pick && writes) grid.openMenu(pick, cellAt(press.currentTarget, from, answers))
      else if (pick) page.onSelect?.(pick)
      return
    }
    const key = press.key.toLowerCase()
    // The key was put in lower case, so Shift+R counts as "r", while Ctrl, Meta and Alt
    // combinations are left alone.
    if (!pick || !page.keys?.includes(key) || press.ctrlKey || press.metaKey || press.altKey) return
    press.preventDefault()
    page.onKey?.(pick, key)
  }

  function onClick({ target, currentTarget, shiftKey }: MouseEvent<HTMLElement>) {
    if (!(target instanceof Element)) return
    // Looked for before the place, so folding by a band leaves the tab stop where it was.
    const band = target.closest('.kit-matrix__band')
    if (band) {
      const group = target.closest<HTMLElement>('[data-group]')?.dataset['group']
      return group === undefined ? undefined : grid.foldGroup(group)
    }
    const place = placeAround(target, answers)
    if (!place) return

    grid.moveTo(place)
    if (place.row < 0) return openColumn(columns[place.column])
    if (place.column < 0) {
      // On a foldable row the caret folds; the name folds too, unless openFoldable is set.
      const onCaret = target.closest('.kit-matrix__caret') !== null
      return openRow(rows[place.row], onCaret || !page.openFoldable)
    }
    const pick = pickAt(place)
    if (!pick) return
    if (target.closest('.kit-matrix__menu')) {
      return grid.openMenu(pick, cellAt(currentTarget, place, answers))
    }
    page.onSelect?.(pick)
    // This is the selection from before the press, so a first press only selects. A second one
    // selects again and steps by 1, or by -1 with Shift.
    const again = selected?.row === pick.row && selected.column === pick.column
    if (again) writes?.step(pick, shiftKey ? -1 : 1)
  }

  function onContextMenu(press: MouseEvent<HTMLElement>) {
    const place = placeAround(press.target, answers)
    const pick = place && pickAt(place)
    // Over an absent cell, or where presses do not write, the browser's own menu comes up.
    if (!writes || !pick) return
    press.preventDefault()
    grid.moveTo(place)
    grid.openMenu(pick, cellAt(press.currentTarget, place, answers))
  }

  return { onKeyDown, onClick, onContextMenu }
}
