/*
 * Lets a person walk the rows of a tree with the keyboard, reading the rows from the page at each
 * event instead of keeping a list. A key pressed on a row is offered to the acts, then to the
 * steps, then to the search by letters, and it is claimed once one of them takes it. Whatever
 * moves the focus to a row, the focus handler then gives that row the tab stop.
 */
import { type KeyboardEvent, type RefObject, useEffect, useRef } from 'react'

import { chordHeld, claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { fold } from '#renderer/model/lists/searchStems.ts'
import { pressRowMenu } from '#renderer/records/scopeTree/RowMenu.tsx'

const ROW = '[role="treeitem"]'
/** Letters typed within this time of each other make one search. */
const TYPING_MS = 600

/** Walks the rows of the tree by keyboard. They share one tab stop. */
export function useTreeKeys(tree: RefObject<HTMLElement | null>): {
  readonly onKeyDown: (press: KeyboardEvent) => void
  readonly onFocus: (focus: { readonly target: EventTarget }) => void
} {
  const typed = useRef({ text: '', at: 0 })
  // Without a dependency list this runs after every render of the component, since a render may
  // have removed the row that held the tab stop.
  useEffect(() => keepTabStop(tree.current))

  function press(key: KeyboardEvent) {
    const row = key.target
    // A key pressed on a button inside a row has that button as its target and passes by, so Enter
    // there does not click the row as well.
    if (!(row instanceof HTMLElement) || !row.matches(ROW)) return
    const rows = rowsIn(tree.current)
    if (act(key, row) || walk(key, rows, row) || type(key, rows, row)) claimKey(key)
  }

  /** Answers whether a row was found. */
  function type(key: KeyboardEvent, rows: readonly HTMLElement[], row: HTMLElement): boolean {
    if (key.key.length !== 1 || key.key === ' ' || chordHeld(key) || key.altKey) return false
    const now = Date.now()
    const isGoingOn = now - typed.current.at <= TYPING_MS
    const text = (isGoingOn ? typed.current.text : '') + fold(key.key)
    typed.current = { text, at: now }

    // A single letter searches from the row after the focused one, while a longer text may stay
    // where it is. With Sales focused and Service below it, "s" goes to Service; an "a" soon after
    // makes "sa", which wraps round to Sales.
    const from = rows.indexOf(row) + (text.length > 1 ? 0 : 1)
    const found = [...rows.slice(from), ...rows.slice(0, from)].find((each) =>
      searchName(each).startsWith(text),
    )
    found?.focus()
    return found !== undefined
  }

  return {
    onKeyDown: press,
    onFocus({ target }) {
      if (target instanceof HTMLElement && target.matches(ROW)) moveTabStop(rowsIn(tree.current), target)
    },
  }
}

export function rowsIn(tree: HTMLElement | null): HTMLElement[] {
  return [...(tree?.querySelectorAll<HTMLElement>(ROW) ?? [])]
}

function keepTabStop(tree: HTMLElement | null): void {
  const rows = rowsIn(tree)
  if (rows.some((row) => row.tabIndex === 0)) return
  const stop = rows.find((row) => row.hasAttribute('aria-current')) ?? rows[0]
  if (stop) stop.tabIndex = 0
}

function moveTabStop(rows: readonly HTMLElement[], stop: HTMLElement): void {
  for (const row of rows) row.tabIndex = row === stop ? 0 : -1
}

function act(key: KeyboardEvent, row: HTMLElement): boolean {
  if (key.key === 'ContextMenu' || (key.key === 'F10' && key.shiftKey)) return pressRowMenu(row)
  if (key.key !== 'Enter' && key.key !== ' ') return false
  row.click()
  return true
}

function walk(key: KeyboardEvent, rows: readonly HTMLElement[], row: HTMLElement): boolean {
  if (chordHeld(key) || key.altKey) return false
  const at = rows.indexOf(row)
  const aside = sideways(key.key, rows, at)
  if (aside === 'pressed') return true

  const steps: Readonly<Record<string, number>> = {
    ArrowDown: at + 1,
    ArrowUp: at - 1,
    Home: 0,
    End: rows.length - 1,
  }
  const step = steps[key.key]
  const reached = aside ?? (step === undefined ? undefined : rows[step])
  reached?.focus()
  // Past either end no row is found, as with ArrowUp at 0, which reads rows[-1]. The focus stays,
  // yet the key counts as taken and is claimed.
  return step !== undefined || reached !== undefined
}

/** Folds or unfolds the row, or answers the row that lies that way. */
function sideways(
  key: string,
  rows: readonly HTMLElement[],
  at: number,
): HTMLElement | 'pressed' | undefined {
  const row = rows[at]
  const expanded = row?.getAttribute('aria-expanded')
  if (!row || (key !== 'ArrowRight' && key !== 'ArrowLeft')) return undefined

  const isRight = key === 'ArrowRight'
  if (expanded === (isRight ? 'false' : 'true')) {
    row.querySelector<HTMLElement>('button.kit-tree__fold')?.click()
    return 'pressed'
  }
  // Rows lie flat in the page, so the parent is the nearest row above with a lower level.
  if (!isRight) return rows.slice(0, at).findLast((each) => levelOf(each) < levelOf(row))
  const next = rows[at + 1]
  return next && levelOf(next) === levelOf(row) + 1 ? next : undefined
}

const levelOf = (row: HTMLElement) => Number(row.getAttribute('aria-level'))

function searchName(row: HTMLElement): string {
  return fold(row.dataset['search'] ?? row.getAttribute('aria-label') ?? '')
}
