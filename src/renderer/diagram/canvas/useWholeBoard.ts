import { useOptionsStore } from '@xyflow/react'
import { useEffect, useEffectEvent, useMemo, useState } from 'react'

import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import { nextTask } from '#shared/inTurns.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { BoardEdge, BoardNode } from '../items/boardItems.ts'

const CARDS_AT_ONCE = 12

interface Items {
  readonly nodes: BoardNode[]
  readonly edges: BoardEdge[]
}

interface Drawing {
  /** The cards that the picture needs and the screen does not. */
  readonly outOfSight: ReadonlySet<string>
  /** Those of them that have not joined yet. */
  readonly waiting: ReadonlySet<string>
  /** The canvas learns which cards wait only after a drawing, and would draw them all in that one. */
  readonly isBegun: boolean
  /** For the same reason not yet in the drawing that hands it the last cards. */
  readonly isWhole: boolean
}

/**
 * A picture needs all of a board. To draw a large one at once would keep the window from answering, so what is out of
 * sight joins the rest a few cards at a time. `isWhole` stays off until then.
 */
export function useWholeBoard({ nodes, edges }: Items, isAsked: boolean) {
  const board = useOptionsStore(({ domNode }) => domNode)
  const [drawing, setDrawing] = useState<Drawing>()

  const begin = useEffectEvent(() => {
    const cards = board?.querySelectorAll<HTMLElement>('.react-flow__node') ?? []
    const drawn = new Set(Array.from(cards, (card) => card.dataset['id']))
    const outOfSight = new Set(nodes.map(({ id }) => id).filter((id) => !drawn.has(id)))
    setDrawing({ outOfSight, waiting: outOfSight, isBegun: false, isWhole: false })
  })
  useEffect(() => {
    if (!isAsked) return undefined
    let isOver = false
    void nextTask().then(() => {
      if (!isOver) begin()
    })
    return () => {
      isOver = true
      setDrawing(undefined)
    }
  }, [isAsked])

  useEffect(() => {
    if (!drawing || drawing.isWhole) return undefined
    let isOver = false
    void nextTask().then(() => {
      if (isOver) return
      setDrawing({
        ...drawing,
        waiting: new Set([...drawing.waiting].slice(CARDS_AT_ONCE)),
        isBegun: true,
        isWhole: drawing.isBegun && drawing.waiting.size === 0,
      })
    })
    return () => void (isOver = true)
  }, [drawing])

  const drawn = useMemo(
    () => (drawing ? joining({ nodes, edges }, drawing) : { nodes, edges }),
    [nodes, edges, drawing],
  )
  return { ...drawn, isBegun: drawing?.isBegun ?? false, isWhole: drawing?.isWhole ?? false }
}

/** The canvas takes up again only what is another record than before. */
const hiddenNode = readOnce((node: BoardNode): BoardNode => ({ ...node, hidden: true }))
const unseenNode = readOnce((node: BoardNode): BoardNode => ({ ...node, className: 'bk-unseen' }))
const hiddenEdge = readOnce((edge: BoardEdge): BoardEdge => ({ ...edge, hidden: true }))

function joining({ nodes, edges }: Items, { outOfSight, waiting }: Drawing): Items {
  return {
    nodes: nodes.map((node) => {
      if (waiting.has(node.id)) return hiddenNode(node)
      return outOfSight.has(node.id) ? unseenNode(node) : node
    }),
    edges: edges.map((edge) =>
      waiting.has(edge.source) || waiting.has(edge.target) ? hiddenEdge(edge) : edge,
    ),
  }
}

/** Answers once all of a board is drawn for the picture that was asked for, or nobody waits for that any more. */
export async function wholeBoard(container: Element, overtaken = () => false): Promise<void> {
  const isDrawn = () => container.querySelector('[data-whole]') && !container.hasAttribute('data-leading')
  do await nextPaint()
  while (!overtaken() && container.isConnected && !isDrawn())
}
