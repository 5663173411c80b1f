import { type FocusEvent, type RefObject, useEffect, useRef, useState } from 'react'

import { same } from '#renderer/model/lists/sameData.ts'

import { isHead, keyInPlace, rowKey } from './listKeys.ts'

/** One row or head of a list is its tab stop; the keys of the list move the focus from there. */
export function useRovingFocus(
  list: RefObject<HTMLElement | null>,
  keys: readonly string[],
  selectedKey: string | undefined,
) {
  const [held, setHeld] = useState<{ keys: readonly string[]; last?: string | undefined }>({ keys })
  // A list may be made anew each time that it is drawn.
  const isAsBefore = same(held.keys, keys)
  const last = isAsBefore ? held.last : keyInPlace(held.last, held.keys, keys)
  if (!isAsBefore) setHeld({ keys, last })

  const inside = useRef(false)
  useEffect(() => {
    // The row that had the focus has gone from the page, and the focus with it.
    const lost = inside.current && document.activeElement === document.body
    if (lost && last !== undefined) elementOf(list.current, last)?.focus({ preventScroll: true })
  }, [list, last])

  const selectedShows = selectedKey !== undefined && keys.includes(selectedKey)
  return {
    stop: last ?? (selectedShows ? selectedKey : (keys.find((key) => !isHead(key)) ?? keys[0])),
    focusKey: (key: string | undefined) => key !== undefined && elementOf(list.current, key)?.focus(),
    onFocus({ target, currentTarget }: FocusEvent) {
      const key = keyedAround(target, currentTarget)?.dataset['key']
      inside.current = key !== undefined
      if (key !== undefined && key !== last) setHeld({ keys, last: key })
    },
    onBlur({ relatedTarget, currentTarget }: FocusEvent) {
      inside.current = relatedTarget instanceof Node && currentTarget.contains(relatedTarget)
    },
  }
}

/**
 * Keeps the selected row in sight. Once nothing is selected the focus goes back to the row that was, unless a field
 * that opened in its place has taken it.
 */
export function useFollowSelected(list: RefObject<HTMLElement | null>, selectedId: string | undefined): void {
  const before = useRef<string>(undefined)
  useEffect(() => {
    const was = before.current
    before.current = selectedId
    if (selectedId !== undefined)
      elementOf(list.current, rowKey(selectedId))?.scrollIntoView({ block: 'nearest' })
    else if (was !== undefined && document.activeElement === document.body)
      elementOf(list.current, rowKey(was))?.focus()
  }, [list, selectedId])
}

/** The row or head of this list in which an element lies. */
export function keyedAround(target: EventTarget, list: Element): HTMLElement | undefined {
  const row = target instanceof Element ? target.closest<HTMLElement>('[data-key]') : null
  return row && list.contains(row) ? row : undefined
}

function elementOf(list: Element | null, key: string): HTMLElement | null | undefined {
  return list?.querySelector<HTMLElement>(`[data-key="${CSS.escape(key)}"]`)
}
