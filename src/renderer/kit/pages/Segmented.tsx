/*
 * Shows a few options as a row of radio buttons, or as a menu button once the labels overflow the
 * row in a narrow window. The caller holds the chosen value, and clicks, menu picks and roving
 * keys all report through onChange. The only state kept here is whether the row overflowed:
 * useOverflow finds it by measuring the row after layout, and its answer picks which of the two is
 * drawn.
 */
import './segmented.css'
import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react'

import { MenuButton } from '../surfaces/MenuButton.tsx'
import { rovedIndex } from '../tabs/rovedIndex.ts'
import { watchSize } from '../tabs/watchSize.ts'
import { useNarrow } from './useNarrow.ts'

interface SegmentedOption<Value extends string = string> {
  readonly value: Value
  readonly label: string
}

export interface SegmentedProps<Value extends string> {
  label: string
  options: readonly SegmentedOption<Value>[]
  value: Value
  onChange: (value: Value) => void
  /** It only sets how something is shown, and so marks nothing that the person holds. */
  quiet?: boolean
  'data-guide'?: string | undefined
}

/** One of a few, side by side. A narrow window without room for the row shows a menu instead. */
export function Segmented<Value extends string>(choice: SegmentedProps<Value>) {
  const { label, options, value, onChange, quiet = false, 'data-guide': guide } = choice
  const row = useRef<HTMLDivElement>(null)
  // The labels are joined to a string so that a new options array with the same words does not
  // start the measuring again.
  const overflows = useOverflow(row, options.map((option) => option.label).join())
  const choose = (next: Value) => next !== value && onChange(next)
  const chosen = options.find((option) => option.value === value)

  if (overflows) {
    return (
      <MenuButton
        label={chosen?.label ?? label}
        menuLabel={label}
        data-guide={guide}
        items={options.map((option) => ({
          label: option.label,
          checked: option === chosen,
          radio: true,
          onSelect: () => choose(option.value),
        }))}
      />
    )
  }

  function rove(press: KeyboardEvent, index: number) {
    const reached = rovedIndex(press.key, index, options.length)
    const option = reached === undefined ? undefined : options[reached]
    // A key that leads to no option keeps its usual effect, because the default is prevented only
    // after this.
    if (reached === undefined || !option) return
    press.preventDefault()
    // The position among the radios equals the position in options, since the row draws one button
    // for each option in order.
    row.current?.querySelectorAll<HTMLElement>('[role="radio"]')[reached]?.focus()
    onChange(option.value)
  }

  return (
    <div
      ref={row}
      role="radiogroup"
      aria-label={label}
      className="kit-segmented"
      data-quiet={quiet || undefined}
      data-guide={guide}
    >
      {options.map((option, index) => (
        <button
          key={option.value}
          type="button"
          role="radio"
          aria-checked={option === chosen}
          tabIndex={option === (chosen ?? options[0]) ? 0 : -1}
          onClick={() => choose(option.value)}
          onKeyDown={(press) => rove(press, index)}
        >
          {option.label}
        </button>
      ))}
    </div>
  )
}

function useOverflow(row: { readonly current: HTMLElement | null }, words: string): boolean {
  const narrow = useNarrow()
  const [overflows, setOverflows] = useState(false)
  // Set while rendering, so that React draws the row again at once in a wide window. The effect
  // then has an element to measure when the window next turns narrow.
  if (overflows && !narrow) setOverflows(false)

  useLayoutEffect(() => {
    // As a menu it has no row to measure, and stays one.
    const element = row.current
    if (!narrow || !element) return
    const measure = () => {
      // Labels 420 pixels wide in a row of 380 bring the menu, while equal widths keep the row.
      if (element.scrollWidth > element.clientWidth) setOverflows(true)
    }
    measure()
    return watchSize([element], measure)
  }, [row, words, narrow])
  return overflows
}
