import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'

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
export function BoardChrome({ view, startedFrom }: BoardChromeProps) {
  const views = useViewEntries(view)
  const { kind, members } = view.diagram
  const showsKey = view.showKey !== false && kind === 'layer7' && members.length > 0
  return (
    <>
      <ZoomControls views={views} note={view.routeNote} />
      {view.overlayLegend ? (
        <OverlayLegend {...view.overlayLegend} />
      ) : (
        showsKey && <BoardKey diagram={view.diagram} />
      )}
      <StartedLine startedFrom={startedFrom} />
    </>
  )
}

function useViewEntries({ readOnly, ...view }: BoardCanvasInputs): MenuEntry[] {
  const { t } = useStrings()
  const entry = (label: string, checked: boolean | undefined, onSelect: (() => void) | undefined) =>
    onSelect ? [{ label, checked: checked ?? false, onSelect }] : []
  return [
    ...(readOnly
      ? []
      : [
          ...entry(t('canvas.gridToggle'), view.showGrid, view.onToggleShowGrid),
          ...entry(t('canvas.snapToggle'), view.snapToGrid, view.onToggleSnapToGrid),
        ]),
    ...entry(t('canvas.mapToggle'), view.showMinimap, view.onToggleMinimap),
  ]
}
