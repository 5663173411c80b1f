import { type RefObject, useEffect, useEffectEvent } from 'react'

import { expandRect, unionRects } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { boardAtFullSize } from '../picture/boardAtFullSize.ts'
import { boardBounds } from '../picture/boardBounds.ts'
import { cardPlaces } from '../picture/labelsAtFullSize.ts'
import { printLayout } from './printLayout.ts'
import { printSheets } from './printSheets.ts'

/** A cut along the very edge of a card would take its border. */
const BESIDE = 4

/** Lets the window print the whole of the board that it shows, on as many sheets as let it be read. */
export function usePrintFit(container: RefObject<HTMLElement | null>, diagram: StoredDiagram): void {
  const { t } = useStrings()
  const lay = useEffectEvent((): (() => void) | undefined => {
    const board = container.current
    const layer = board?.querySelector<HTMLElement>('.react-flow__viewport')
    if (!board || !layer || isCovered(board) || diagram.members.length === 0) return undefined
    const drawn = boardAtFullSize(layer)
    const groups = diagram.geometry?.groups ?? []
    const boxes = [...cardPlaces(layer), ...drawn.labels, ...groups].map((box) => expandRect(box, BESIDE))
    const bounds = unionRects([boardBounds(board, diagram), ...drawn.labels])!
    const layout = printLayout(bounds, boxes)
    return layout && printSheets(board, drawn, layout, layout.small ? t('print.tooLarge') : undefined)
  })

  useEffect(() => {
    let release: (() => void) | undefined
    const end = () => {
      release?.()
      release = undefined
    }
    const begin = () => {
      end()
      release = lay()
    }
    // By then the page is in its light look and all cards are drawn: that is done as the event comes in.
    window.addEventListener('beforeprint', begin)
    window.addEventListener('afterprint', end)
    return () => {
      window.removeEventListener('beforeprint', begin)
      window.removeEventListener('afterprint', end)
      end()
    }
  }, [])
}

/** What lies over a board prints instead of it: a page of the frame, or one that was laid out on paper. */
function isCovered(board: Element): boolean {
  if (document.body.hasAttribute('data-print-page') || board.closest('[data-still-board]')) return true
  return Boolean(board.closest('.kit-frame__main')?.querySelector('.kit-place'))
}
