import './calendar.css'
import { type KeyboardEvent, useEffect, useId, useRef, useState } from 'react'

import { formatDay } from '#renderer/model/days/dayWords.ts'
import { parseDay, today } from '#renderer/model/kinds/storedDays.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { type Language, LOCALE } from '#shared/words/languages.ts'

import { IconButton } from '../buttons/IconButton.tsx'
import { BackIcon, ForwardIcon } from '../icons/ActIcons.tsx'
import { firstWeekday, monthWeeks, shifted } from './dayForms.ts'

const MOVES: Readonly<Record<string, Parameters<typeof shifted>[1]>> = {
  ArrowLeft: { days: -1 },
  ArrowRight: { days: 1 },
  ArrowUp: { days: -7 },
  ArrowDown: { days: 7 },
  PageUp: { months: -1 },
  PageDown: { months: 1 },
}

/** Its first day is a Monday. */
const SAMPLE_MONTH = '2024-01-01'

export interface CalendarProps {
  language: Language
  t: Translate
  held: string | undefined
  min?: string | undefined
  max?: string | undefined
  onTake: (day: string) => void
}

/** One month of days, walked by arrows and by month. */
export function Calendar({ language, t, held, min, max, onTake }: CalendarProps) {
  const titleId = useId()
  const [focused, setFocused] = useState({ day: held ?? today(), byKey: true })
  const grid = useRef<HTMLTableElement>(null)
  // The buttons of the month keep the focus that pressed them, so that they can be pressed again.
  useEffect(() => {
    if (focused.byKey) {
      grid.current?.querySelector<HTMLElement>('[tabindex="0"]')?.focus({ preventScroll: true })
    }
  }, [focused])

  const firstDay = firstWeekday(language)
  const write = (day: string, form: Intl.DateTimeFormatOptions) =>
    parseDay(day)?.toLocaleDateString(LOCALE[language], form)
  const turn = (months: number) => setFocused({ day: shifted(focused.day, { months }), byKey: false })
  const walk = (key: KeyboardEvent) => {
    const move = Object.hasOwn(MOVES, key.key) ? MOVES[key.key] : undefined
    if (!move) return
    key.preventDefault()
    setFocused({ day: shifted(focused.day, move), byKey: true })
  }
  return (
    <div
      className="kit-calendar"
      onFocus={(focus) => focus.stopPropagation()}
      onBlur={(blur) => blur.stopPropagation()}
    >
      <header>
        <span id={titleId} aria-live="polite">
          {write(focused.day, { month: 'long', year: 'numeric' })}
        </span>
        <IconButton size="small" label={t('kit.date.previous')} onClick={() => turn(-1)}>
          <BackIcon size={12} />
        </IconButton>
        <IconButton size="small" label={t('kit.date.next')} onClick={() => turn(1)}>
          <ForwardIcon size={12} />
        </IconButton>
      </header>
      <table ref={grid} role="grid" aria-labelledby={titleId} onKeyDown={walk}>
        <thead>
          <tr>
            {monthWeeks(SAMPLE_MONTH, firstDay)[0]?.map((day) => (
              <th key={day} scope="col">
                {write(day, { weekday: 'short' })}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {monthWeeks(focused.day, firstDay).map((week) => (
            <tr key={week[0]}>
              {week.map((day) => {
                const outside = (min !== undefined && day < min) || (max !== undefined && day > max)
                return (
                  <td key={day} role="gridcell" aria-selected={day === held}>
                    {/* Not disabled in full: the arrows must be able to walk across it. */}
                    <button
                      type="button"
                      tabIndex={day === focused.day ? 0 : -1}
                      aria-label={formatDay(day, language)}
                      aria-current={day === today() ? 'date' : undefined}
                      aria-disabled={outside || undefined}
                      data-neighbour={day.slice(0, 7) !== focused.day.slice(0, 7) || undefined}
                      onClick={() => !outside && onTake(day)}
                    >
                      {Number(day.slice(-2))}
                    </button>
                  </td>
                )
              })}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  )
}
