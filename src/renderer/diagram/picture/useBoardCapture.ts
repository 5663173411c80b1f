import { type RefObject, useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { wholeBoard } from '../canvas/useWholeBoard.ts'
import { type CaptureOptions, EditorRefused } from '../requests/editorHandle.ts'
import { exportDiagramPng } from './exportDiagramPng.ts'

export interface BoardCapture {
  /** All of the board has to be drawn, also what is out of view. */
  readonly capturing: boolean
  captureBoard(request?: CaptureOptions): Promise<Blob>
}

interface Board {
  readonly diagram: StoredDiagram | undefined
  readonly onImagesMissing: ((labels: readonly string[]) => void) | undefined
}

/** Pictures of the open board for an agent, as the person sees it. */
export function useBoardCapture(
  container: RefObject<HTMLElement | null>,
  diagram: StoredDiagram | undefined,
  onImagesMissing: Board['onImagesMissing'],
): BoardCapture {
  const latest = useLatest<Board>({ diagram, onImagesMissing })
  const [captures, setCaptures] = useState(0)

  /** Refuses where the board that is meant is not, or no longer, on the screen. */
  const boardMeant = ({ diagramId }: CaptureOptions): HTMLElement => {
    const shown = latest.current.diagram
    const isMeant = shown && (diagramId === undefined || diagramId === shown.id)
    if (!isMeant || !container.current) throw new EditorRefused('gone')
    return container.current
  }

  async function captureBoard(request: CaptureOptions = {}): Promise<Blob> {
    boardMeant(request)
    if (document.hidden) throw new EditorRefused('hidden')
    const { bounds, pixelRatio, padding } = request
    setCaptures((count) => count + 1)
    try {
      await wholeBoard(boardMeant(request))
      const board = boardMeant(request)
      const picture = await exportDiagramPng({
        container: board,
        bounds,
        pixelRatio,
        padding,
        background: getComputedStyle(board).getPropertyValue('--canvas-ground'),
        onImagesMissing: latest.current.onImagesMissing,
      })
      if (!picture) throw new EditorRefused('gone')
      return picture
    } finally {
      setCaptures((count) => count - 1)
    }
  }
  return { capturing: captures > 0, captureBoard }
}
