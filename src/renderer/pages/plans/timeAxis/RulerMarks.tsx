/*
 * Words the two day lines on the ruler. A day inside the view gets its word at its fraction of the
 * width, while a board day outside it becomes a button that hands the parent a view of the same
 * length around that day. Nothing is kept here, so the words move only when new props arrive.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'

import { type AxisView, fractionOf, sideOf, viewWith } from './axisView.ts'

interface RulerMarksProps {
  readonly view: AxisView
  /** In pixels. */
  readonly width: number
  readonly today: string
  /** The day that the board shows, where it is not today. */
  readonly day: string | undefined
  readonly onViewChange: (view: AxisView) => void
}

/** Nearer than this the words of two lines would cover each other. */
const APART_PX = 170

/** The words over the lines of today and of the day that the board shows. */
export function RulerMarks({ view, width, today, day, onViewChange }: RulerMarksProps) {
  const { t, language } = useStrings()
  const now = fractionOf(view, today)
  const shown = day === undefined ? undefined : fractionOf(view, day)
  // Of two close lines the earlier takes its word to the left and the later to the right. In 365
  // days on 1200 px, 1 July and 31 July lie 30 / 365 * 1200, about 99 px, apart, which is under
  // 170.
  const areClose = shown !== undefined && Math.abs(shown - now) * width < APART_PX
  const said = day === undefined ? {} : { day: formatDay(day, language) }
  const side = day === undefined ? undefined : sideOf(view, day)
  return (
    <>
      {sideOf(view, today) === 'inside' && (
        <Word kind="today" at={now} isLeft={areClose ? now <= shown : now > 0.8}>
          {t('kit.axis.today')}
        </Word>
      )}
      {shown !== undefined && side === 'inside' && (
        <Word kind="day" at={shown} isLeft={areClose ? shown < now : shown > 0.75}>
          {t('kit.axis.boardShows', said)}
        </Word>
      )}
      {day !== undefined && side !== 'inside' && (
        <button
          type="button"
          className="axis__pinned kit-link"
          data-side={side}
          aria-label={t('kit.axis.dayBack', said)}
          onClick={() => onViewChange(viewWith(view, day))}
        >
          {t('kit.axis.boardPinned', said)}
        </button>
      )}
    </>
  )
}

interface WordProps {
  readonly kind: 'today' | 'day'
  readonly at: number
  readonly isLeft: boolean
  readonly children: string
}

/**
 * A false `isLeft` becomes undefined, so that React leaves the attribute out instead of writing
 * "false".
 */
function Word({ kind, at, isLeft, children }: WordProps) {
  return (
    <b
      className="axis__mark"
      data-kind={kind}
      data-left={isLeft || undefined}
      style={{ left: `${at * 100}%` }}
    >
      {children}
    </b>
  )
}
