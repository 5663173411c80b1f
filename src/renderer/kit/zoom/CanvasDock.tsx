import './canvasDock.css'
import type { ReactNode } from 'react'

import { chordName, isMac } from '#shared/words/keyNames.ts'

import { Button } from '../buttons/Button.tsx'
import { IconButton } from '../buttons/IconButton.tsx'
import { guideMarks } from '../guide/guideMarks.ts'
import { AddIcon, MinusIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { DockViews, type DockViewsProps } from './DockViews.tsx'
import { ZOOM_CEILING, ZOOM_FLOOR } from './zoomSteps.ts'

export interface CanvasDockProps extends DockViewsProps {
  readonly zoom: number
  readonly onZoomIn: () => void
  readonly onZoomOut: () => void
  readonly onFit: () => void
  readonly onHome: () => void
  /** Further controls of the canvas. */
  readonly extra?: ReactNode
  readonly note?: ReactNode
  /** False where the canvas gives the dock its place. */
  readonly corner?: boolean
  readonly floor?: number
  /** The least zoom at which the canvas is fitted, where that is not the floor. */
  readonly fitFloor?: number
  readonly ceiling?: number
  readonly 'data-testid'?: string
}

/** The zoom of a canvas, with what else it may show. */
export function CanvasDock({
  zoom,
  onZoomIn,
  onZoomOut,
  onFit,
  onHome,
  extra,
  note,
  corner = true,
  floor = ZOOM_FLOOR,
  fitFloor = floor,
  ceiling = ZOOM_CEILING,
  'data-testid': testId,
  ...views
}: CanvasDockProps) {
  const { t, language } = useStrings()
  const withKeys = (words: string, ...keys: readonly string[]) =>
    `${words} (${chordName(keys, isMac(), language)})`
  const atFloor = zoom <= floor
  const atCeiling = zoom >= ceiling
  return (
    <div
      className="kit-dock"
      role="group"
      aria-label={t('kit.dock.label')}
      data-canvas-float=""
      data-corner={corner ? '' : undefined}
      data-testid={testId}
      {...guideMarks.panel}
    >
      <IconButton
        size="small"
        label={t('kit.dock.zoomOut')}
        tip={
          atFloor
            ? t('kit.dock.atFloor', { percent: percentOf(floor) })
            : withKeys(t('kit.dock.zoomOut'), 'Mod', '-')
        }
        data-limit={atFloor ? '' : undefined}
        data-testid="zoom-out"
        onClick={onZoomOut}
      >
        <MinusIcon />
      </IconButton>
      <output
        className="kit-dock__value"
        aria-label={t('kit.dock.value', { percent: percentOf(zoom) })}
        data-testid="zoom-value"
      >
        {t('kit.dock.percent', { percent: percentOf(zoom) })}
      </output>
      <IconButton
        size="small"
        label={t('kit.dock.zoomIn')}
        tip={
          atCeiling
            ? t('kit.dock.atCeiling', { percent: percentOf(ceiling) })
            : withKeys(t('kit.dock.zoomIn'), 'Mod', '=')
        }
        data-limit={atCeiling ? '' : undefined}
        data-testid="zoom-in"
        onClick={onZoomIn}
      >
        <AddIcon />
      </IconButton>
      <span className="kit-dock__rule" />
      <Button
        variant="quiet"
        size="small"
        title={withKeys(t('kit.dock.fitHint', { percent: percentOf(fitFloor) }), 'Shift', '1')}
        data-testid="zoom-fit"
        onClick={onFit}
      >
        {t('kit.dock.fit')}
      </Button>
      <Button
        variant="quiet"
        size="small"
        title={withKeys(t('kit.dock.homeHint'), 'Mod', '0')}
        data-testid="zoom-home"
        onClick={onHome}
      >
        {t('kit.dock.home')}
      </Button>
      <DockViews {...views} />
      {extra && <span className="kit-dock__rule" />}
      {extra}
      {note && (
        <small className="kit-dock__note" role="note">
          {note}
        </small>
      )}
    </div>
  )
}

function percentOf(zoom: number): number {
  return Math.round(zoom * 100)
}
