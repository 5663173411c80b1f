/*
 * Gives a reader an orderly view of a board that still awaits its layout, without writing to the
 * session. An effect lays the board out in memory and holds the answer by board id; each draw then
 * picks between the stored board and the held one. A second effect frames the board the first time
 * that the two differ. Failures end the reading state too, so the stored board is shown rather
 * than an endless wait.
 */
import { useEffect, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { tidyBoard } from '../layout/tidyBoard.ts'
import { awaitsLayout, settlingOptions } from '../routing/awaitsLayout.ts'
import { boardForReading, type HeldLayout, laidOutForReading } from './boardForReading.ts'
import { layoutFailureMessage } from './layoutReports.ts'
import type { LaidOutEditor, LayoutPasses } from './useLayoutPasses.ts'

const NOTHING_HELD: ReadonlyMap<string, HeldLayout> = new Map()

/** The board to draw. Whoever may only read sees a board in order that nobody has laid out yet, and nothing is written. */
export function useReadingLayout(
  editor: LaidOutEditor,
  passes: LayoutPasses,
): { readonly shown: StoredDiagram | undefined; readonly reading: boolean } {
  const { diagram, readOnly } = editor
  const layOut = useLatest(useLayForReading(editor, passes))
  const latest = useLatest({ editor, passes })
  const [held, setHeld] = useState(NOTHING_HELD)
  const [ended, setEnded] = useState<ReadonlySet<StoredDiagram>>(new Set())
  // Holds board objects, not ids: a changed board is a new object and gets its own run, while one
  // that failed is not tried again on every draw.
  const tried = useRef(new Set<StoredDiagram>())
  const framed = useRef(new Set<string>())
  const isAwaited = diagram !== undefined && readOnly && awaitsLayout(diagram)

  useEffect(() => {
    if (!isAwaited || tried.current.has(diagram)) return
    const { id } = diagram
    // The size after adding numbers the runs 1, 2, 3. If run 2 of a board lands first, run 1 finds
    // 2 > 1 and leaves the newer layout in place.
    const started = tried.current.add(diagram).size
    const end = () => setEnded((all) => new Set(all).add(diagram))
    void layOut.current(diagram).then((shown) => {
      setHeld((all) => {
        const isOvertaken = (all.get(id)?.started ?? 0) > started
        return isOvertaken ? all : new Map(all).set(id, { from: diagram, shown, started })
      })
      end()
      const { editor: now } = latest.current
      // The reader has gone to another board before this one was ever framed, so its remembered
      // viewport belongs to the old places.
      if (now.diagram?.id !== id && !framed.current.has(id)) now.viewports.forget(id)
    }, end)
  }, [diagram, isAwaited, layOut, latest])

  const shown = diagram && readOnly ? boardForReading(diagram, held.get(diagram.id)) : diagram
  useEffect(() => {
    // Framed once for each board id, so a later layout does not move the view that the reader has
    // chosen since.
    if (!diagram || shown === diagram || framed.current.has(diagram.id)) return
    framed.current.add(diagram.id)
    latest.current.passes.frame()
  }, [diagram, shown, latest])

  return { shown, reading: isAwaited && !ended.has(diagram) }
}

/** Lays a board out in memory. Whatever is amiss with it is told once, however often it is opened. */
function useLayForReading({ state, tidyOptions }: LaidOutEditor, passes: LayoutPasses) {
  const { t } = useStrings()
  const told = useRef(new Set<string>())

  return async (board: StoredDiagram): Promise<StoredDiagram> => {
    const tell = (message: string | undefined, cause: unknown) => {
      // A cancelled run has no message and leaves no mark, so a real failure later on is still
      // told.
      if (message === undefined || told.current.has(board.id)) return
      told.current.add(board.id)
      passes.reportLayoutError(message, cause)
    }
    try {
      const result = await tidyBoard(state.model, board, settlingOptions(tidyOptions))
      const { routingError, skipped } = result
      // A routing error takes precedence over skipped lines, and a board is marked only if
      // something was really reported.
      if (routingError !== undefined) tell(t('error.tidyRoutingUnattended'), routingError)
      else if (!told.current.has(board.id) && passes.reportSkippedTiers(skipped)) told.current.add(board.id)
      return laidOutForReading(state.model, board, result)
    } catch (cause) {
      tell(layoutFailureMessage(cause, 'error.tidyUnattended', t), cause)
      // Passed on so that the caller ends the reading state without holding a layout.
      throw cause
    }
  }
}
