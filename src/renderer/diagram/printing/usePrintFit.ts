import type { RefObject } from 'react'

import { expandRect, unionRects } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePrintedWhole } from '#renderer/kit/pictures/usePrintedWhole.ts'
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
  usePrintedWhole(
    () => container.current,
    (board) => {
      const layer = board.querySelector<HTMLElement>('.react-flow__viewport')
      if (!layer) return undefined
      const drawn = boardAtFullSize(layer)
      const groups = diagram.geometry?.groups ?? []
      const boxes = [...cardPlaces(layer), ...drawn.labels, ...groups].map((box) => expandRect(box, BESIDE))
      const bounds = unionRects([boardBounds(board, diagram), ...drawn.labels])!
      const layout = printLayout(bounds, boxes)
      return layout && printSheets(board, drawn, layout, layout.small ? t('print.tooLarge') : undefined)
    },
  )
}
