import { type RefObject, useEffect, useMemo, useRef, useState } from 'react'

import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { buildNodes } from '../items/buildCards.ts'
import { buildEdges } from '../items/buildLines.ts'
import { inputsToRead } from '../items/inputsToRead.ts'
import { keepingLast } from '../items/keepUnchanged.ts'
import { NO_WAYS, waysAroundCards, withWays } from './waysAroundCards.ts'

const AT_REST_MS = 50
/** What automatic routing stores after a change leaves little to lead. */
const AFTER_ROUTING_MS = 400

/**
 * The board with its lines led around the cards. That is only shown and never stored, so that it doesn't matter who drew
 * a line and on which board, whether a card has come into its way, or whether it is there only on the day that is shown.
 */
export function useLedBoard(
  model: StoredModel,
  diagram: StoredDiagram | undefined,
  /** Around the canvas. A picture of the board waits until it is no longer marked. */
  container: RefObject<HTMLElement | null>,
): StoredDiagram | undefined {
  const [found, setFound] = useState({ on: '', ways: NO_WAYS })
  const ways = found.on === diagram?.id ? found.ways : NO_WAYS
  const latest = useLatest(ways)
  const lastLed = useRef('')
  const [items] = useState(() => ({ cards: keepingLast(buildNodes), lines: keepingLast(buildEdges) }))

  useEffect(() => {
    const element = container.current
    if (!diagram || !element) return undefined
    let isOver = false
    const lead = async () => {
      const inputs = { ...inputsToRead(model, diagram, diagram.asOf ?? today()), showLifecycle: true }
      const board = { model, diagram, nodes: items.cards(inputs), edges: items.lines(inputs) }
      // Without an answer they run as they would.
      const next = await waysAroundCards(board, latest.current).catch(() => NO_WAYS)
      if (isOver) return
      lastLed.current = diagram.id
      if (next !== latest.current) setFound({ on: diagram.id, ways: next })
      await nextPaint()
      if (!isOver) element.removeAttribute('data-leading')
    }
    element.setAttribute('data-leading', '')
    // A board that was only just opened has not changed, so nothing routes it.
    const isRouted = diagram.autoRoute && lastLed.current === diagram.id
    const timer = setTimeout(() => void lead(), isRouted ? AFTER_ROUTING_MS : AT_REST_MS)
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [model, diagram, container, items, latest])

  return useMemo(() => diagram && withWays({ model, diagram }, ways), [model, diagram, ways])
}
