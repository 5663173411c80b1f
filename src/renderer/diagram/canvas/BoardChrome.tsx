import { memo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { DockViewsProps } from '#renderer/kit/zoom/DockViews.tsx'

import type { BoardCanvasInputs } from './boardCanvasInputs.ts'
import { BoardKey } from './BoardKey.tsx'
import { OverlayLegend } from './OverlayLegend.tsx'
import { StartedLine } from './StartedLine.tsx'
import { ZoomControls } from './zoom/ZoomControls.tsx'

interface BoardChromeProps {
  readonly view: BoardCanvasInputs
  /** The card from which a line was started. */
  readonly startedFrom: string | undefined
}

/** What a board shows around its cards and lines. */
export const BoardChrome = memo(function BoardChrome({ view, startedFrom }: BoardChromeProps) {
  const views = useViewEntries(view)
  const { kind, members } = view.diagram
  const showsKey = view.showKey !== false && kind === 'layer7' && members.length > 0
  return (
    <>
      <ZoomControls views={views} note={view.routeNote} />
      {view.overlayLegend ? (
        <OverlayLegend key={view.overlayLegend.colourBy} {...view.overlayLegend} />
      ) : (
        showsKey && <BoardKey diagram={view.diagram} />
      )}
      <StartedLine startedFrom={startedFrom} />
    </>
  )
})

function useViewEntries({
  readOnly,
  showGrid = false,
  snapToGrid = false,
  showMinimap = false,
  onToggleShowGrid,
  onToggleSnapToGrid,
  onToggleMinimap,
}: BoardCanvasInputs): DockViewsProps {
  const { t } = useStrings()
  return {
    ...(onToggleMinimap && { map: { on: showMinimap, onToggle: onToggleMinimap } }),
    ...(!readOnly &&
      onToggleShowGrid &&
      onToggleSnapToGrid && {
        gridItems: [
          { label: t('canvas.gridToggle'), checked: showGrid, onSelect: onToggleShowGrid },
          { label: t('canvas.snapToggle'), checked: snapToGrid, onSelect: onToggleSnapToGrid },
        ],
      }),
  }
}
