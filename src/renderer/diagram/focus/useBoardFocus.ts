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

type Movement = Pick<MouseEvent, 'movementX' | 'movementY'>

/** Brings forward what is selected, or where nothing is, the card under the pointer. */
export function useBoardFocusing(
  elementIds: ReadonlySet<string>,
  lineIds: ReadonlySet<string>,
  edges: readonly BoardEdge[],
) {
  const [focus] = useState(boardFocus)
  const latest = useRef({ elementIds, lineIds, edges })
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined)

  const [handlers] = useState(() => {
    let pointedAt: string | undefined
    let hovered: string | undefined
    const apply = () => {
      const { elementIds: cards, lineIds: lines, edges: drawn } = latest.current
      const isSelected = cards.size + lines.size > 0
      focus.set(focusOf(hovered === undefined || isSelected ? cards : [hovered], lines, drawn))
    }
    const pointAt = (id: string | undefined) => {
      if (id === pointedAt) return
      pointedAt = id
      clearTimeout(rest.current)
      if (id === hovered) return
      rest.current = setTimeout(() => {
        hovered = id
        apply()
      }, HOVER_REST_MS)
    }
    return {
      apply,
      /** For every move on a card: browsers report one of no length where a card comes under a resting pointer. */
      onNodeMouseMove({ movementX, movementY }: Movement, { id }: BoardNode) {
        if (movementX !== 0 || movementY !== 0) pointAt(id)
      },
      onNodeMouseLeave: () => pointAt(undefined),
    }
  })

  useEffect(() => {
    latest.current = { elementIds, lineIds, edges }
    handlers.apply()
  }, [elementIds, lineIds, edges, handlers])
  useEffect(() => () => clearTimeout(rest.current), [])

  return {
    focus,
    onNodeMouseMove: handlers.onNodeMouseMove,
    onNodeMouseLeave: handlers.onNodeMouseLeave,
  }
}
