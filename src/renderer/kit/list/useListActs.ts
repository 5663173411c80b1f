/*
 * Turns key presses, clicks and drags in a list into calls on its ticks, folds, focus and
 * callbacks. The handlers expect to sit on the element around the rows: keyedAround finds the row
 * from the event, and its data-key tells a head from a row. Keys count only when the row itself is
 * the target, while a click is weighed by what it hit, first the tick, then the row's own
 * controls, then the row.
 */
import type { DragEvent, KeyboardEvent, MouseEvent } from 'react'

import { claimKey, commandKey } from '../keys/keyClaims.ts'
import { idOf, isHead, listStep } from './listKeys.ts'
import type { ListGroup } from './listRows.ts'
import { rowsInView } from './rowsInView.ts'
import { keyedAround } from './useRovingFocus.ts'
import type { Ticks } from './useTicks.ts'

interface ListCallbacks {
  groups: readonly ListGroup[]
  onOpen?: ((row: string) => void) | undefined
  onOpenGroup?: ((group: string) => void) | undefined
  onRowDragStart?: ((row: string, drag: DragEvent) => void) | undefined
}

interface ListStanding {
  keys: readonly string[]
  folded: ReadonlySet<string>
  fold: (group: string, folds: boolean) => void
  ticks: Ticks | undefined
  focusKey: (key: string | undefined) => void
}

const OWN_PRESS = 'button, a, input, select, textarea, [data-controls]'

/** What keys and presses do in a list. A control inside a row keeps its own. */
export function useListActs(
  { groups, onOpen, onOpenGroup, onRowDragStart }: ListCallbacks,
  { keys, folded, fold, ticks, focusKey }: ListStanding,
) {
  const turn = (group: string) => fold(group, !folded.has(group))

  function onKeyDown(press: KeyboardEvent<HTMLElement>) {
    const { target, currentTarget } = press
    const row = keyedAround(target, currentTarget)
    const key = row?.dataset['key']
    // A press in a field or button inside the row has another target, so typing there neither
    // moves nor opens anything.
    if (!row || target !== row || key === undefined) return

    if (ticks && commandKey(press) && press.key.toLowerCase() === 'a') {
      press.preventDefault()
      return ticks.all()
    }
    if (press.key === 'Escape' && ticks && ticks.checked.size > 0) {
      claimKey(press)
      return ticks.clear()
    }
    // The page size goes in as a function, so the layout is read only if listStep asks for it.
    const step = listStep(press.key, () => rowsInView(row))
    if (step !== undefined) {
      press.preventDefault()
      return move(key, step, press)
    }
    const act = (isHead(key) ? headActs : rowActs)(idOf(key), press.shiftKey)[press.key]
    if (!act) return
    press.preventDefault()
    act()
  }

  function move(from: string, step: number, { shiftKey, key }: KeyboardEvent) {
    // Clamped to the ends: with 5 keys, a step of 9 from index 3 gives min(4, 12), the last key.
    // An empty list gives undefined, hence the fall back to from.
    const to = keys[Math.min(keys.length - 1, Math.max(0, keys.indexOf(from) + step))] ?? from
    focusKey(to)
    // Only arrows tick on the way, and only between two rows; a jump by page or a step onto a head
    // just moves the focus.
    const ticksOn = shiftKey && key.startsWith('Arrow') && !isHead(from) && !isHead(to)
    if (ticksOn) ticks?.reach(idOf(from), idOf(to))
  }

  const rowActs = (id: string, range: boolean): Record<string, () => void> => ({
    Enter: () => onOpen?.(id),
    ' ': () => (ticks ? ticks.row(id, range) : onOpen?.(id)),
  })

  const headActs = (id: string): Record<string, () => void> => ({
    Enter: () => (onOpenGroup ? onOpenGroup(id) : turn(id)),
    ' ': () => turn(id),
    ArrowLeft: () => fold(id, true),
    ArrowRight: () => fold(id, false),
  })

  function onClick({ target, currentTarget, shiftKey }: MouseEvent<HTMLElement>) {
    const row = keyedAround(target, currentTarget)
    const key = row?.dataset['key']
    if (!row || key === undefined || !(target instanceof Element)) return

    const id = idOf(key)
    const pressed = (what: string) => {
      const found = target.closest(what)
      // closest climbs on past the row, so a match around the list must not count.
      return found !== null && row.contains(found)
    }
    // Comes before OWN_PRESS, which would otherwise swallow the click where the tick is itself a
    // button or input.
    if (ticks && pressed('.kit-tick')) {
      focusKey(key)
      if (!isHead(key)) return ticks.row(id, shiftKey)
      return ticks.group(groups.find((group) => group.id === id)?.rows.map((each) => each.id) ?? [])
    }
    if (pressed(OWN_PRESS)) return
    if (!isHead(key)) return onOpen?.(id)
    if (onOpenGroup && !pressed('.kit-list__caret')) return onOpenGroup(id)
    turn(id)
  }

  function onDragStart(drag: DragEvent<HTMLElement>) {
    const key = keyedAround(drag.target, drag.currentTarget)?.dataset['key']
    if (key !== undefined && !isHead(key)) onRowDragStart?.(idOf(key), drag)
  }

  return { onKeyDown, onClick, onDragStart }
}
