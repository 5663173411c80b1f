/*
 * Lays out a ruler, its tools and the rows below on one scale of fractions, from 0 at the start of
 * the view to 1 at its end. The view belongs to the parent: buttons, scale switch and arrow keys
 * change it through `moves`, while the range field and the pinned day hand over a finished view.
 * The measured width of the ruler decides which words fit, and it reaches the bars and milestones
 * among the children through the context, together with the view. On screen the grid is drawn once
 * behind the rows; for paper the same lines are also given as backgrounds in custom properties.
 */
import './timeAxis.css'
import { type CSSProperties, type KeyboardEvent, type ReactNode, useMemo, useRef } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'
import { LOCALE } from '#shared/words/languages.ts'

import { AxisContext } from './axisContext.ts'
import {
  AXIS_SCALES,
  type AxisScale,
  type AxisView,
  fractionOf,
  movedView,
  scaleOf,
  sideOf,
  viewAtScale,
} from './axisView.ts'
import { DayHandle } from './DayHandle.tsx'
import { RangeField } from './RangeField.tsx'
import { datedWord, rootFontPx, rulerCharPx, type WordedCell, wordedRuler } from './ruler.ts'
import { RulerMarks } from './RulerMarks.tsx'
import { useAxisMoves } from './useAxisMoves.ts'
import { useMeasuredWidth } from './useMeasuredWidth.ts'

interface TimeAxisProps {
  readonly view: AxisView
  readonly onViewChange: (view: AxisView) => void
  readonly today: string
  /** The day that the board behind shows, where it is not today. */
  readonly day: string | undefined
  /** Has the board show another day, or today again. Absent without a board. */
  readonly onDayChange: ((day: string | undefined) => void) | undefined
  /** Every day that has to be in sight when all is fitted in. */
  readonly dates: readonly string[]
  /** Stands over the names of the rows. */
  readonly head: ReactNode
  /** The width of the column of names, in pixels. */
  readonly names: { readonly width: number; readonly onWidth: (width: number) => void }
  readonly 'data-guide'?: string
  readonly children: ReactNode
}

export const NAMES_DEFAULT = 260
/**
 * The seam between names and lanes can be dragged only within these two widths, in pixels.
 */
const NAMES_LEAST = 160
const NAMES_MOST = 520

/** What an upright sheet of A4 leaves to the ruler. */
const PAPER_PX = 460

/** An arrow key moves the axis by this share of what it shows. */
const ARROW_SHARE = 1 / 12
/**
 * The sign gives the direction, with earlier days to the left. A key that is not in the map yields
 * undefined, by which the handler knows to leave it alone.
 */
const ARROWS = new Map([
  ['ArrowLeft', -ARROW_SHARE],
  ['ArrowRight', ARROW_SHARE],
])

/**
 * The mapped type demands an entry for each scale, so a scale added to AXIS_SCALES does not
 * compile until it has a label here.
 */
const SCALE_LABEL: { readonly [scale in AxisScale]: string } = {
  weeks: 'kit.axis.weeks',
  months: 'kit.axis.months',
  quarters: 'kit.axis.quarters',
  years: 'kit.axis.years',
}

/** Rows along a line of time, through which the person moves. */
export function TimeAxis(props: TimeAxisProps) {
  // `dates` is not taken out here; it reaches `useAxisMoves` inside `props`.
  const { view, onViewChange, today, day, onDayChange, head, names, children } = props
  const { t, language } = useStrings()
  const axis = useRef<HTMLDivElement>(null)
  const ruler = useRef<HTMLDivElement>(null)
  const width = useMeasuredWidth(ruler, PAPER_PX)
  const moves = useAxisMoves(props, axis, ruler)
  // The character width is worked out anew at each render from the root font size, so that larger
  // text makes the ruler choose shorter words or wider cells.
  const cells = wordedRuler(view, width, LOCALE[language], rulerCharPx(rootFontPx()))
  // Keeps the same object while view and width stay the same. A fresh one at each render would
  // redraw every bar and milestone that reads the context, even when only the width of the names
  // changed.
  const drawnBy = useMemo(() => ({ view, width }), [view, width])
  const shown = day ?? today
  // Today's line vanishes outside the view, but the board's day is held at an edge: a day after
  // the end gets 1, one before the start 0. The colour also serves as the React key in the grid,
  // so no two entries may share one.
  const days = [
    ...(sideOf(view, today) === 'inside' ? [{ colour: '--axis-today', at: fractionOf(view, today) }] : []),
    ...(day === undefined ? [] : [{ colour: '--axis-day', at: heldFraction(view, day) }]),
  ]

  function pressArrow(press: KeyboardEvent) {
    // Within this handler the name hides the module's `share`, which writes percentages.
    const share = ARROWS.get(press.key)
    // Keys pressed on the day handle or the pinned button bubble up to the ruler. Without the
    // check of the target, one arrow key on the handle could move both the day and the whole view.
    if (press.target !== press.currentTarget || share === undefined || width === 0) return
    press.preventDefault()
    // Works from the view that `moves` passes in, not from the one of this render. The step is a
    // whole number of days: 84 days move by 7, 365 by 30.
    moves.change((held) => movedView(held, Math.round(held.days * share)))
  }

  // Without `onDayChange` there is no handle, and the ruler is given no board day to name. With
  // it, the handle stands only while the shown day, or else today, is inside the view.
  return (
    <div
      ref={axis}
      className="axis"
      data-guide={props['data-guide']}
      style={{ '--axis-names': `${names.width}px` } as CSSProperties}
    >
      <div className="axis__head">
        <div className="axis__corner">{head}</div>
        <div className="axis__tools">
          <RangeField view={view} onViewChange={onViewChange} />
          <span className="axis__gap" />
          <Button variant="quiet" title={t('kit.axis.todayHint')} onClick={moves.toToday}>
            {t('kit.axis.today')}
          </Button>
          <Button variant="quiet" title={t('kit.axis.fitHint')} onClick={moves.fit}>
            {t('kit.axis.fit')}
          </Button>
          <Segmented
            quiet
            label={t('kit.axis.scale')}
            options={AXIS_SCALES.map((scale) => ({ value: scale, label: t(SCALE_LABEL[scale]) }))}
            value={scaleOf(view)}
            onChange={(scale) => moves.change((held) => viewAtScale(held, scale, today))}
          />
        </div>
        <div
          ref={ruler}
          role="group"
          aria-label={t('kit.axis.ruler')}
          tabIndex={0}
          className="axis__ruler"
          onKeyDown={pressArrow}
        >
          <RulerMarks
            view={view}
            width={width}
            today={today}
            day={onDayChange && day}
            onViewChange={onViewChange}
          />
          <RulerCells cells={cells} />
          {onDayChange && sideOf(view, shown) === 'inside' && (
            <DayHandle view={view} today={today} day={day} ruler={ruler} onDayChange={onDayChange} />
          )}
        </div>
      </div>
      <AxisContext value={drawnBy}>
        <div
          className="axis__rows"
          style={
            {
              '--paper-cells': cells.map(({ left }) => paperLine({ at: left, colour: '--line' })).join(),
              '--paper-days': days.map(paperLine).join(),
            } as CSSProperties
          }
        >
          <div className="axis__grid" aria-hidden>
            {cells.map(({ key, left }) => (
              <i key={key} style={{ left: share(left) }} />
            ))}
            {days.map(({ colour, at }) => (
              <i
                key={colour}
                className="axis__day"
                style={{ left: share(at), borderColor: `var(${colour})` }}
              />
            ))}
          </div>
          {children}
          <div className="axis__seam">
            <SeamResizer
              orientation="vertical"
              region="before"
              value={names.width}
              min={NAMES_LEAST}
              max={NAMES_MOST}
              defaultValue={NAMES_DEFAULT}
              onChange={names.onWidth}
              label={t('kit.axis.namesWidth')}
            />
          </div>
        </div>
      </AxisContext>
    </div>
  )
}

/**
 * A cell too narrow for its word may come with an empty one, so the tooltip gives the dated word
 * in each case.
 */
function RulerCells({ cells }: { readonly cells: readonly WordedCell[] }) {
  const { language } = useStrings()
  return cells.map((cell) => (
    <span
      key={cell.key}
      className="axis__cell"
      data-major={cell.major || undefined}
      title={datedWord(cell, LOCALE[language])}
      style={{ left: share(cell.left), width: share(cell.width) }}
    >
      {cell.word}
    </span>
  ))
}

/** A day out of view keeps its line at the edge that it went past. */
const heldFraction = (view: AxisView, day: string) => Math.min(Math.max(fractionOf(view, day), 0), 1)

/**
 * Turns 0.25 into "25%", so that lines and cells keep their places when the element changes its
 * width.
 */
const share = (fraction: number) => `${fraction * 100}%`

/** A line of the grid as a background of each lane, since one down all sheets would run on over what follows the rows. */
const paperLine = ({ at, colour }: { readonly at: number; readonly colour: string }) =>
  `linear-gradient(var(${colour}) 0 0) ${share(at)} 0 / 1px 100% no-repeat`
