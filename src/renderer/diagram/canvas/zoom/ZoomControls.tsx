import { useReactFlow, useViewportStore } from '@xyflow/react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon, MinusIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { stepZoom } from '#renderer/kit/zoom/zoomSteps.ts'

import { useFitBoard } from './useFitBoard.ts'

interface ZoomControlsProps {
  /** What else is shown or hidden on the board. */
  readonly views: readonly MenuEntry[]
  readonly note?: string | undefined
}

/** The zoom of a board, at its lower left. */
export function ZoomControls({ views, note }: ZoomControlsProps) {
  const { t } = useStrings()
  const zoom = useViewportStore(({ transform }) => transform[2])
  const { zoomTo } = useReactFlow()
  const fit = useFitBoard()
  const percent = Math.round(zoom * 100)
  return (
    <div
      className="bk-float bk-zoom"
      role="group"
      aria-label={t('kit.dock.label')}
      data-canvas-float=""
      data-testid="zoom-controls"
    >
      <IconButton
        label={t('kit.dock.zoomOut')}
        size="small"
        onClick={() => void zoomTo(stepZoom(zoom, 'out'))}
      >
        <MinusIcon />
      </IconButton>
      <output aria-label={t('kit.dock.value', { percent })} data-testid="zoom-value">
        {percent} %
      </output>
      <IconButton label={t('kit.dock.zoomIn')} size="small" onClick={() => void zoomTo(stepZoom(zoom, 'in'))}>
        <AddIcon />
      </IconButton>
      <Button variant="quiet" size="small" title={t('kit.dock.fitHint')} onClick={() => void fit()}>
        {t('kit.dock.fit')}
      </Button>
      {views.length > 0 && <MoreMenu size="small" label={t('kit.dock.more')} items={views} />}
      {note && <small role="note">{note}</small>}
    </div>
  )
}
