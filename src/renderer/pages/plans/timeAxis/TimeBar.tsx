import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useAxis } from './axisContext.ts'
import { type BarInView, barInView, fractionOf } from './axisView.ts'
import { rootFontPx, rulerCharPx } from './ruler.ts'

export type BarTone =
  | 'agreed'
  | 'done'
  | 'draft'
  | 'gone'
  | 'live'
  | 'planned'
  | 'retiring'
  | 'running'
  | 'shadow'

interface TimeBarProps {
  /** Without a first or a last day the bar runs out of the view there. */
  readonly from: string | undefined
  readonly to: string | undefined
  readonly name: string
  readonly tone: BarTone
  /** The days of marks that lie on the bar and would cover its words. */
  readonly marks?: readonly string[]
  /** In the tooltip, in place of the bar's words. */
  readonly says?: string
  readonly onOpen?: (() => void) | undefined
}

const PADDING_PX = 8
/** What a mark covers of the bar that begins under it. */
const MARK_REM = 0.5

/** A span of time in the lane of a row. */
export function TimeBar({ from, to, name, tone, marks = [], says, onOpen }: TimeBarProps) {
  const { t } = useStrings()
  const { view, width } = useAxis()
  const bar = barInView(view, from, to)
  if (!bar) return null

  const runs = runsKey(bar)
  const words = runs === undefined ? name : t(runs, { name })
  const shown = [bar.runsBefore && '‹', name, bar.runsAfter && '›'].filter(Boolean).join(' ')
  const marked = marks.map((day) => fractionOf(view, day))
  const ends = marked.filter((at) => at > bar.left)
  const beginsMarked = marked.includes(bar.left)
  const padding = PADDING_PX + (beginsMarked ? rootFontPx() * MARK_REM : 0)
  const room = (Math.min(bar.left + bar.width, ...ends) - bar.left) * width - padding
  const hasRoom = width === 0 || shown.length * rulerCharPx(rootFontPx()) <= room
  const drawn = {
    className: 'axis__bar',
    'data-tone': tone,
    title: says ?? words,
    'aria-label': words,
    style: {
      left: `${bar.left * 100}%`,
      width: `${bar.width * 100}%`,
      ...(beginsMarked && { paddingInlineStart: `calc(var(--s-1) + ${MARK_REM}rem)` }),
    },
  }
  const inside = tone !== 'shadow' && hasRoom && shown
  if (!onOpen) {
    return (
      <span role="img" {...drawn}>
        {inside}
      </span>
    )
  }
  // The name of the row is the way in for the keyboard.
  return (
    <button type="button" tabIndex={-1} {...drawn} onClick={onOpen}>
      {inside}
    </button>
  )
}

function runsKey({ runsBefore, runsAfter }: BarInView): string | undefined {
  if (runsBefore && runsAfter) return 'kit.axis.runsBoth'
  if (runsBefore) return 'kit.axis.runsBefore'
  return runsAfter ? 'kit.axis.runsAfter' : undefined
}
