import type { CSSProperties } from 'react'

import { tokenVariables } from '#renderer/kit/theme/tokenVariables.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'

import { CanvasForDiagram, type CanvasForDiagramProps } from '../canvas/CanvasForBoard.tsx'
import { EMPTY_SELECTION } from '../editor/boardSelection.ts'
import { overlayMark } from '../viewSettings/overlayColours.ts'
import type { BoardPictures } from './useBoardPictures.ts'

interface PicturedBoardProps extends CanvasForDiagramProps {
  readonly pictures: BoardPictures
  /** What the board is coloured by. */
  readonly bands: readonly ColourBand[]
}

/** The board, drawn as its picture will be while one is asked for: whole, in the picture's look, with nothing picked. */
export function PicturedBoard({ pictures, bands, ...board }: PicturedBoardProps) {
  const { capturing, container, exportOptions: options, exportTheme } = pictures
  const { mode } = exportTheme.palette
  const look: CSSProperties = options
    ? { colorScheme: mode, color: 'var(--ink)', ...tokenVariables(mode, exportTheme.tokens?.shades) }
    : {}
  return (
    <div ref={container} style={{ display: 'contents', ...look }}>
      <CanvasForDiagram
        {...board}
        mountEveryElement={capturing || options !== undefined}
        {...(options && {
          state: { ...board.state, selection: EMPTY_SELECTION },
          showEdgeLabels: options.showLabels,
          overlayMarks: new Map(
            bands
              .filter(({ faded }) => !faded)
              .flatMap((band) => band.memberIds.map((id) => [id, overlayMark(exportTheme, band)] as const)),
          ),
        })}
      />
    </div>
  )
}
