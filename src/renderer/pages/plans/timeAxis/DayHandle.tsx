import { type KeyboardEvent, type RefObject, useRef } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { addDays } from '#renderer/model/kinds/storedDays.ts'

import { type AxisView, dayAt, fractionOf, lastDayOf } from './axisView.ts'
import { dayNumber } from './dayNumbers.ts'

interface DayHandleProps {
  readonly view: AxisView
  readonly today: string
  /** The day that the board shows, where it is not today. */
  readonly day: string | undefined
  readonly ruler: RefObject<HTMLElement | null>
  readonly onDayChange: (day: string | undefined) => void
}

const LEAST_PAGE = 7

/** Sets the day that the board behind shows. */
export function DayHandle({ view, today, day, ruler, onDayChange }: DayHandleProps) {
  const { t, language } = useStrings()
  const shown = day ?? today
  const last = lastDayOf(view)
  const choose = (next: string) => {
    if (next !== shown) onDayChange(next === today ? undefined : next)
  }

  const before = useRef(shown)
  const { onPointerDown } = usePointerDrag({
    onStart({ currentTarget }) {
      before.current = shown
      if (currentTarget instanceof HTMLElement) currentTarget.focus()
    },
    onMove(_, { clientX }) {
      const at = ruler.current?.getBoundingClientRect()
      if (at && at.width > 0) choose(dayAt(view, (clientX - at.left) / at.width))
    },
    onCancel: () => choose(before.current),
  })

  function pressKey(press: KeyboardEvent) {
    if (press.key === 'Escape') {
      if (day === undefined) return
      claimKey(press)
      return onDayChange(undefined)
    }
    const next = keyedDay(press.key, shown, view)
    if (next === undefined) return
    claimKey(press)
    choose(next < view.start ? view.start : next > last ? last : next)
  }

  return (
    <i
      role="slider"
      tabIndex={0}
      className="axis__handle"
      aria-label={t('kit.axis.dayHandle')}
      aria-valuemin={dayNumber(view.start)}
      aria-valuemax={dayNumber(last)}
      aria-valuenow={dayNumber(shown)}
      aria-valuetext={formatDay(shown, language)}
      data-on={day !== undefined || undefined}
      style={{ left: `${fractionOf(view, shown) * 100}%` }}
      onPointerDown={onPointerDown}
      onKeyDown={pressKey}
    />
  )
}

function keyedDay(key: string, shown: string, view: AxisView): string | undefined {
  const page = Math.max(LEAST_PAGE, Math.round(view.days / 12))
  switch (key) {
    case 'ArrowRight':
    case 'ArrowUp':
      return addDays(shown, 1)
    case 'ArrowLeft':
    case 'ArrowDown':
      return addDays(shown, -1)
    case 'PageUp':
      return addDays(shown, page)
    case 'PageDown':
      return addDays(shown, -page)
    case 'Home':
      return view.start
    case 'End':
      return lastDayOf(view)
    default:
      return undefined
  }
}
