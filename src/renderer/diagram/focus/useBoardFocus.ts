import { createContext, useContext, useEffect, useRef, useState, useSyncExternalStore } from 'react'

import { listeners } from '#shared/listeners.ts'

import type { BoardEdge, BoardNode } from '../items/boardItems.ts'
import { focusOf, type FocusState } from './focusOf.ts'

/** How long a card is hovered before it takes the focus, and the focus stays once the pointer has left. */
const HOVER_REST_MS = 120

/** What is in focus on one board. Lines listen to it, so that a change draws only those again that it concerns. */
export interface BoardFocus {
  get(): FocusState | null
  set(state: FocusState | null): void
  subscribe(listener: () => void): () => void
}

export function boardFocus(): BoardFocus {
  let held: FocusState | null = null
  const changed = listeners()
  return {
    get: () => held,
    set(state) {
      if (state === held) return
      held = state
      changed.tell()
    },
    subscribe: changed.add,
  }
}

const noFocus: BoardFocus = { get: () => null, set: () => {}, subscribe: () => () => {} }

export const BoardFocusContext = createContext(noFocus)

export function useLineInFocus(lineId: string): boolean {
  const focus = useContext(BoardFocusContext)
  return useSyncExternalStore(focus.subscribe, () => focus.get()?.lines.has(lineId) ?? false)
}

export function useLineDimmed(lineId: string): boolean {
  const focus = useContext(BoardFocusContext)
  return useSyncExternalStore(focus.subscribe, () => focus.get()?.lines.has(lineId) === false)
}

/** Brings forward what is selected, or where nothing is, the card under the pointer. */
export function useBoardFocusing(
  elementIds: ReadonlySet<string>,
  lineIds: ReadonlySet<string>,
  edges: readonly BoardEdge[],
) {
  const [focus] = useState(boardFocus)
  const latest = useRef({ elementIds, lineIds, edges })
  const hovered = useRef<string>(undefined)
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined)
  const isPointing = useRef(false)

  const [handlers] = useState(() => {
    const apply = () => {
      const { elementIds: cards, lineIds: lines, edges: drawn } = latest.current
      const isHovering = isPointing.current && hovered.current !== undefined && cards.size + lines.size === 0
      focus.set(focusOf(isHovering ? [hovered.current!] : cards, lines, drawn))
    }
    const hover = (id: string | undefined) => {
      clearTimeout(rest.current)
      if (id === hovered.current) return
      rest.current = setTimeout(() => {
        hovered.current = id
        apply()
      }, HOVER_REST_MS)
    }
    return {
      apply,
      onNodeMouseEnter: (_: unknown, { id }: BoardNode) => hover(id),
      onNodeMouseLeave: () => hover(undefined),
    }
  })

  useEffect(() => {
    latest.current = { elementIds, lineIds, edges }
    handlers.apply()
  }, [elementIds, lineIds, edges, handlers])
  useEffect(() => () => clearTimeout(rest.current), [])
  useEffect(() => {
    const moves = new AbortController()
    // A board that opens under a resting pointer is to be seen whole. Browsers report a move there, but of no length.
    const onMove = ({ movementX, movementY }: PointerEvent) => {
      if (movementX === 0 && movementY === 0) return
      moves.abort()
      isPointing.current = true
      handlers.apply()
    }
    window.addEventListener('pointermove', onMove, { signal: moves.signal })
    return () => moves.abort()
  }, [handlers])

  return {
    focus,
    onNodeMouseEnter: handlers.onNodeMouseEnter,
    onNodeMouseLeave: handlers.onNodeMouseLeave,
  }
}
