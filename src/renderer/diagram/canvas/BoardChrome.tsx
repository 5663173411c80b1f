import { memo, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { DockViewsProps } from '#renderer/kit/zoom/DockViews.tsx'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { BoardKey } from './BoardKey.tsx'
import { OverlayLegend } from './OverlayLegend.tsx'
import { StartedLine } from './StartedLine.tsx'
import { ZoomControls } from './zoom/ZoomControls.tsx'

interface BoardChromeProps {
  /** The card from which a line was started. */
  readonly startedFrom: string | undefined
}

/** What a board shows around its cards and lines. */
export const BoardChrome = memo(function BoardChrome({ startedFrom }: BoardChromeProps) {
  const { diagram, board, view, layout, writable } = useEditor()
  const { colourBy, overlay, lensIsOwn, chooseColourBy, keepLens } = board
  return (
    <>
      <ZoomControls views={useViewEntries()} note={layout.autoRouteNote} />
      {colourBy === undefined ? (
        view.showKey &&
        diagram.kind === 'layer7' &&
        diagram.members.length > 0 && <BoardKey model={board.shownModel} diagram={diagram} />
      ) : (
        <OverlayLegend
          key={colourBy}
          colourBy={colourBy}
          bands={overlay}
          aspectColumns={aspectConfigFor(diagram)}
          onClose={() => chooseColourBy()}
          onKeep={writable && lensIsOwn ? keepLens : undefined}
        />
      )}
      <StartedLine startedFrom={startedFrom} />
    </>
  )
})

function useViewEntries(): DockViewsProps {
  const { t } = useStrings()
  const { readOnly, view } = useEditor()
  return useMemo(() => {
    const { showGrid, snapToGrid, showMinimap, setShowGrid, setSnapToGrid, setShowMinimap } = view
    return {
      map: { on: showMinimap, onToggle: () => setShowMinimap((on) => !on) },
      ...(!readOnly && {
        gridItems: [
          { label: t('canvas.gridToggle'), checked: showGrid, onSelect: () => setShowGrid((on) => !on) },
          { label: t('canvas.snapToggle'), checked: snapToGrid, onSelect: () => setSnapToGrid((on) => !on) },
        ],
      }),
    }
  }, [t, readOnly, view])
}
