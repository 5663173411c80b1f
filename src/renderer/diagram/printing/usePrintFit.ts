import type { RefObject } from 'react'

import { expandRect, unionRects } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePrintedWhole } from '#renderer/kit/pictures/usePrintedWhole.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { boardAtFullSize } from '../picture/boardAtFullSize.ts'
import { boardBounds } from '../picture/boardBounds.ts'
import { cardPlaces } from '../picture/labelsAtFullSize.ts'
import { coloursOf } from '../picture/legend.ts'
import { printedKeyHeight } from './printedKey.ts'
import { printLayout } from './printLayout.ts'
import { printSheets } from './printSheets.ts'

/** A cut along the very edge of a card would take its border. */
const BESIDE = 4

/** Lets the window print the whole of the board that it shows, on as many sheets as let it be read. */
export function usePrintFit(container: RefObject<HTMLElement | null>, diagram: StoredDiagram): void {
  const { t, language } = useStrings()
  const { lookingAt: day, colourBy, overlay: bands } = useEditor().board
  const asOf = day && `${diagram.name} · ${t('export.asOf', { date: formatDay(day, language) })}`
  usePrintedWhole(
    () => container.current,
    (board) => {
      const layer = board.querySelector<HTMLElement>('.react-flow__viewport')
      if (!layer) return undefined
      const drawn = boardAtFullSize(layer)
      const groups = diagram.geometry?.groups ?? []
      const boxes = [...cardPlaces(layer), ...drawn.labels, ...groups].map((box) => expandRect(box, BESIDE))
      const bounds = unionRects([boardBounds(board, diagram), ...drawn.labels])!
      const colours = coloursOf({ colourBy, bands, t }, diagram)
      const layout = printLayout(bounds, boxes, {
        noted: asOf !== undefined,
        keyHeight: printedKeyHeight(colours),
      })
      if (!layout) return undefined
      const notes = [asOf, layout.small && t('print.tooLarge')].filter(Boolean)
      return printSheets(board, drawn, layout, { colours, note: notes.join('. ') })
    },
  )
}
