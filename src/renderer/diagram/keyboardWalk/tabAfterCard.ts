import { useReactFlow } from '@xyflow/react'
import { type RefObject, useEffect } from 'react'

import { keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'

import type { BoardEdge, BoardNode } from '../items/boardItems.ts'

/*
 * Tab goes from card to card, and from a selected card through its lines before it goes on. The page has all lines
 * before the cards, so the way between the two is led here; everything else is left to the browser.
 */

/**
 * Only the lines of what is selected can be reached; a board has too many others. They stand outside the browser's own
 * order: it has them before all cards, so that Tab would pass over the cards before theirs and Shift+Tab never get out.
 */
export function linesInTabOrder(
  edges: BoardEdge[],
  cards: ReadonlySet<string>,
  lines: ReadonlySet<string>,
): BoardEdge[] {
  if (cards.size + lines.size === 0) return edges
  return edges.map((edge) =>
    edge.focusable === undefined && (lines.has(edge.id) || cards.has(edge.source) || cards.has(edge.target))
      ? { ...edge, focusable: true, domAttributes: { ...edge.domAttributes, tabIndex: -1 } }
      : edge,
  )
}

interface WalkEnds {
  readonly source: string
  readonly target: string
}

interface BoardWalk {
  /** The cards and lines that can hold the focus, in their order on the page. */
  readonly cards: readonly string[]
  readonly lines: readonly string[]
  readonly selected: ReadonlySet<string>
  endsOf(lineId: string): WalkEnds | undefined
}

export interface WalkStop {
  /** "beyond": what the browser finds after that card. */
  readonly kind: 'beyond' | 'card' | 'line'
  readonly id: string
}

/** Where Tab leads from a card or a line; nothing where the browser knows the way. */
export function tabAfterCard(walk: BoardWalk, at: WalkStop, back: boolean): WalkStop | undefined {
  const stops = stopsOn(walk)
  const now = stops.findIndex(({ kind, id }) => kind === at.kind && id === at.id)
  if (now < 0) return undefined
  const next = stops[now + (back ? -1 : 1)]
  if (at.kind === 'card' && next?.kind !== 'line') return undefined
  return next ?? { kind: 'beyond', id: walk.cards.at(-1)! }
}

/** The cards, each selected one with its lines after it. A line between two of these comes once, or Tab would go round. */
function stopsOn({ cards, lines, selected, endsOf }: BoardWalk): readonly WalkStop[] {
  const chosen = cards.filter((id) => selected.has(id))
  const linesAfter = grouped(lines, (line) => {
    const { source, target } = endsOf(line) ?? {}
    return chosen.filter((id) => id === source || id === target).slice(0, 1)
  })
  return cards.flatMap((card): WalkStop[] => [
    { kind: 'card', id: card },
    ...(linesAfter.get(card) ?? []).map((id) => ({ kind: 'line' as const, id })),
  ])
}

const CARD = '.react-flow__node[tabindex="0"]'
const LINE = '.react-flow__edge[tabindex]'

export function useLinesAfterCard(container: RefObject<HTMLElement | null>): void {
  const { getNodes, getEdge } = useReactFlow<BoardNode, BoardEdge>()
  useEffect(() => {
    const board = container.current
    if (!board) return undefined
    const idsOf = (selector: string) =>
      [...board.querySelectorAll(selector)].map((element) => element.getAttribute('data-id') ?? '')

    const onKeyDown = (event: KeyboardEvent) => {
      const isOther = event.altKey || event.metaKey || event.ctrlKey || event.key !== 'Tab'
      if (isOther || keyClaimed(event) || !(event.target instanceof Element)) return
      const card = event.target.closest('.react-flow__node')?.getAttribute('data-id')
      const line = event.target.closest('.react-flow__edge')?.getAttribute('data-id')
      const at: WalkStop | undefined = card
        ? { kind: 'card', id: card }
        : line
          ? { kind: 'line', id: line }
          : undefined
      const selected = new Set(getNodes().flatMap((node) => (node.selected ? [node.id] : [])))
      const walk = { cards: idsOf(CARD), lines: idsOf(LINE), selected, endsOf: (id: string) => getEdge(id) }
      const next = at && tabAfterCard(walk, at, event.shiftKey)
      const element =
        next && board.querySelector(`${next.kind === 'line' ? LINE : CARD}[data-id="${CSS.escape(next.id)}"]`)
      if (!element) return
      if (next.kind !== 'beyond') event.preventDefault()
      ;(element as HTMLElement | SVGElement).focus()
    }
    board.addEventListener('keydown', onKeyDown)
    return () => board.removeEventListener('keydown', onKeyDown)
  }, [container, getNodes, getEdge])
}
