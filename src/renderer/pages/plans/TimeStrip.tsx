import './timeStrip.css'
import { useRef } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { LOCALE } from '#shared/words/languages.ts'

import { type AxisView, barInView, fitView, fractionOf, sideOf } from './timeAxis/axisView.ts'
import { mergedMilestones, type MilestoneCluster, type MilestoneItem } from './timeAxis/milestoneClusters.ts'
import { rootFontPx, rulerCharPx, wordedRuler } from './timeAxis/ruler.ts'
import { useMeasuredWidth } from './timeAxis/useMeasuredWidth.ts'

interface TimeStripProps {
  readonly label: string
  readonly today: string
  readonly from: string | undefined
  readonly to: string | undefined
  readonly items: readonly MilestoneItem[]
  readonly pickedId: string | undefined
  readonly onPick: (id: string) => void
}

/** The least width, in pixels, in which a milestone says what it is. */
const ROOM_FOR_A_WORD = 90
/** The strip is as wide as the text on an upright sheet of A4. */
const PAPER_PX = 690

const percent = (fraction: number) => `${fraction * 100}%`

/** The window of a plan and its milestones, fitted to the width. */
export function TimeStrip({ label, today, from, to, items, pickedId, onPick }: TimeStripProps) {
  const { t, language } = useStrings()
  const strip = useRef<HTMLDivElement>(null)
  const width = useMeasuredWidth(strip, PAPER_PX)
  const charWidth = rulerCharPx(rootFontPx())
  const view: AxisView = fitView([...items.map(({ day }) => day), from ?? '', to ?? '', today]) ?? {
    start: today,
    days: 365,
  }
  const [first, last] = [from, to].map((day) => (isDay(day) ? day : undefined))
  const bar = first === undefined && last === undefined ? undefined : barInView(view, first, last)
  const now = fractionOf(view, today)
  const clusters = mergedMilestones(view, width / useTextScale(), items)
  return (
    <div ref={strip} role="group" aria-label={label} className="strip" data-guide="plan.strip">
      {wordedRuler(view, width, LOCALE[language], charWidth).map((cell) => (
        <span
          key={cell.key}
          className="strip__cell"
          data-major={cell.major || undefined}
          style={{ left: percent(cell.left), width: percent(cell.width) }}
        >
          {cell.word}
        </span>
      ))}
      {bar && <i className="strip__window" style={{ left: percent(bar.left), width: percent(bar.width) }} />}
      {clusters.map((cluster, at) => {
        const { left, items: held } = cluster
        const each = held.map((item) => `${formatDay(item.day, language)} ${item.label}`)
        const [alone = '', ...others] = each
        const words = others.length > 0 ? t('kit.axis.together', { count: each.length }) : alone
        const all = others.length > 0 ? `${words}: ${each.join('; ')}` : alone
        const hasRoom = roomOf(clusters, at) * width >= Math.max(ROOM_FOR_A_WORD, words.length * charWidth)
        return (
          <button
            key={held[0].id}
            type="button"
            className="strip__stone"
            title={all}
            aria-label={all}
            aria-pressed={held.some(({ id }) => id === pickedId)}
            data-line={at % 2 === 0 ? 1 : 2}
            data-flipped={isFlipped(cluster) || undefined}
            style={{ left: percent(left) }}
            onClick={() => onPick(held[0].id)}
          >
            <i />
            {hasRoom && <span>{words}</span>}
          </button>
        )
      })}
      {sideOf(view, today) === 'inside' && (
        <i className="strip__today" data-left={now > 0.8 || undefined} style={{ left: percent(now) }}>
          <b>{t('kit.axis.today')}</b>
        </i>
      )}
    </div>
  )
}

/** The words of a milestone near the end stand before its mark. */
const isFlipped = ({ left }: MilestoneCluster) => left > 0.75

/** How much of the strip is free for the words of a cluster, up to the next on its line. */
function roomOf(clusters: readonly MilestoneCluster[], at: number): number {
  const cluster = clusters[at]
  if (!cluster) return 0
  return isFlipped(cluster)
    ? cluster.left - (clusters[at - 2]?.left ?? 0)
    : (clusters[at + 2]?.left ?? 1) - cluster.left
}
