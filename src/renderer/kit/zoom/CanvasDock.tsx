/*
 * Draws the bar of a canvas that steps the zoom, shows it as a percentage, fits the canvas or
 * takes it home, and holds the switches for grid and overview. It keeps no zoom of its own: `zoom`
 * comes in, presses go out by the callbacks, and the canvas answers with a new `zoom`. The buttons
 * are memoised parts that get only what changes seldom, so that a running zoom redraws little more
 * than the number.
 */
import './canvasDock.css'
import { memo, type ReactNode } from 'react'

import { chordName, isMac } from '#shared/words/keyNames.ts'
import type { Language } from '#shared/words/languages.ts'

import { Button } from '../buttons/Button.tsx'
import { IconButton } from '../buttons/IconButton.tsx'
import { guideMarks } from '../guide/guideMarks.ts'
import { AddIcon, MinusIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { DockViews, type DockViewsProps } from './DockViews.tsx'
import { ZOOM_CEILING, ZOOM_FLOOR } from './zoomSteps.ts'

/**
 * Whatever the dock does not take for itself is passed on to `DockViews`. That part is memoised
 * too, so a `grid` or `map` object made anew at each draw makes it render again.
 */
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
  /**
   * Decides only when the "out" button is marked; the dock does not hold `zoom` within it.
   * `fitFloor` falls back to it, so it has to be destructured first.
   */
  readonly floor?: number
  /** The least zoom at which the canvas is fitted, where that is not the floor. */
  readonly fitFloor?: number
  /**
   * Marked once it is reached, not only when passed: with a ceiling of 2, a zoom of 1.99 gives no
   * limit and a zoom of 2 does.
   */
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
  const { t } = useStrings()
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
      <StepButton way="out" limit={zoom <= floor ? floor : undefined} onClick={onZoomOut} />
      <output
        className="kit-dock__value"
        aria-label={t('kit.dock.value', { percent: percentOf(zoom) })}
        data-testid="zoom-value"
      >
        {t('kit.dock.percent', { percent: percentOf(zoom) })}
      </output>
      <StepButton way="in" limit={zoom >= ceiling ? ceiling : undefined} onClick={onZoomIn} />
      <FrameButtons fitFloor={fitFloor} onFit={onFit} onHome={onHome} />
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

/* A canvas may draw its dock at every step of a zoom. Buttons cost most there, so these wait until they change. */

interface StepButtonProps {
  readonly way: 'in' | 'out'
  /** Where the zoom ends, once it is there. */
  readonly limit: number | undefined
  /**
   * Has to stay the same function between draws, or the memo around the button saves nothing.
   */
  readonly onClick: () => void
}

/**
 * Gets the limit and not the zoom: from 0.8 to 0.9, between the limits, `limit` stays undefined
 * and nothing is drawn again. At a limit the button is only marked and its tip changed; a press
 * still calls `onClick`.
 */
const StepButton = memo(function StepButton({ way, limit, onClick }: StepButtonProps) {
  const { t, language } = useStrings()
  const isIn = way === 'in'
  const label = t(isIn ? 'kit.dock.zoomIn' : 'kit.dock.zoomOut')
  return (
    <IconButton
      size="small"
      label={label}
      tip={
        limit === undefined
          ? withKeys(label, language, 'Mod', isIn ? '=' : '-')
          : t(isIn ? 'kit.dock.atCeiling' : 'kit.dock.atFloor', { percent: percentOf(limit) })
      }
      data-limit={limit === undefined ? undefined : ''}
      data-testid={isIn ? 'zoom-in' : 'zoom-out'}
      onClick={onClick}
    >
      {isIn ? <AddIcon /> : <MinusIcon />}
    </IconButton>
  )
})

interface FrameButtonsProps {
  readonly fitFloor: number
  readonly onFit: () => void
  readonly onHome: () => void
}

/**
 * `fitFloor` serves only the hint, which names the least percentage for fitting. The fitting
 * itself is up to `onFit`.
 */
const FrameButtons = memo(function FrameButtons({ fitFloor, onFit, onHome }: FrameButtonsProps) {
  const { t, language } = useStrings()
  return (
    <>
      <span className="kit-dock__rule" />
      <Button
        variant="quiet"
        size="small"
        title={withKeys(t('kit.dock.fitHint', { percent: percentOf(fitFloor) }), language, 'Shift', '1')}
        data-testid="zoom-fit"
        onClick={onFit}
      >
        {t('kit.dock.fit')}
      </Button>
      <Button
        variant="quiet"
        size="small"
        title={withKeys(t('kit.dock.homeHint'), language, 'Mod', '0')}
        data-testid="zoom-home"
        onClick={onHome}
      >
        {t('kit.dock.home')}
      </Button>
    </>
  )
})

/**
 * Only words: the keys themselves are heard in `useCanvasZoom`, so a chord changed here alone
 * would make the tip name the wrong one.
 */
function withKeys(words: string, language: Language, ...keys: readonly string[]): string {
  return `${words} (${chordName(keys, isMac(), language)})`
}

/**
 * Rounding can show a limit a little early: with a floor of 0.6, a zoom of 0.604 reads 60% though
 * its button is not marked yet.
 */
function percentOf(zoom: number): number {
  return Math.round(zoom * 100)
}
