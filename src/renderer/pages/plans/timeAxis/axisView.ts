import { isDay } from '#renderer/model/kinds/storedDays.ts'

import { dayNumber, dayString, FAR_DAY } from './dayNumbers.ts'

/** The days that an axis shows: so many from its first one on. */
export interface AxisView {
  readonly start: string
  readonly days: number
}

export const AXIS_SCALES = ['weeks', 'months', 'quarters', 'years'] as const
export type AxisScale = (typeof AXIS_SCALES)[number]

const SCALE_DAYS: { readonly [scale in AxisScale]: number } = {
  weeks: 84,
  months: 365,
  quarters: 730,
  years: 1826,
}

const AXIS_MIN_DAYS = 28
/** A hundred years. */
const AXIS_MAX_DAYS = 36525

const MONTHS_BEFORE = 3
const MONTHS_SHOWN = 12

const heldDays = (days: number) => Math.round(Math.min(Math.max(days, AXIS_MIN_DAYS), AXIS_MAX_DAYS))

/** A view as preferences kept it, or nothing. */
export function keptView(kept: unknown): AxisView | undefined {
  if (typeof kept !== 'object' || kept === null) return undefined
  const { start, days } = kept as Partial<Record<keyof AxisView, unknown>>
  if (!isDay(start) || typeof days !== 'number' || !(days > 0)) return undefined
  return { start, days: heldDays(days) }
}

/** Twelve whole months around today. */
export function openingView(today: string): AxisView {
  const [year, month] = today.split('-').map(Number) as [number, number]
  const monthFrom = (offset: number) => Date.UTC(year, month - 1 + offset, 1) / (24 * 60 * 60 * 1000)
  const start = monthFrom(-MONTHS_BEFORE)
  return { start: dayString(start), days: monthFrom(MONTHS_SHOWN - MONTHS_BEFORE) - start }
}

/** The scale as which a view reads. */
export function scaleOf({ days }: AxisView): AxisScale {
  const distance = (scale: AxisScale) => Math.abs(Math.log(days / SCALE_DAYS[scale]))
  return AXIS_SCALES.reduce((nearest, scale) => (distance(scale) < distance(nearest) ? scale : nearest))
}

/** The view at another length; what lies at the anchor, a fraction of it, stays there. */
function resized({ start, days }: AxisView, next: number, anchor: number): AxisView {
  return { start: dayString(dayNumber(start) + (days - next) * anchor), days: next }
}

/** Today keeps its place on the screen, or else the middle. */
export function viewAtScale(view: AxisView, scale: AxisScale, today: string): AxisView {
  const at = fractionOf(view, today)
  return resized(view, SCALE_DAYS[scale], at >= 0 && at <= 1 ? at : 0.5)
}

export function zoomedView(view: AxisView, factor: number, anchor = 0.5): AxisView {
  return resized(view, heldDays(view.days / factor), anchor)
}

export function movedView({ start, days }: AxisView, by: number): AxisView {
  return { start: dayString(dayNumber(start) + by), days }
}

/** The view that shows a day, around which it stands where it did not. */
export function viewWith(view: AxisView, day: string): AxisView {
  if (sideOf(view, day) === 'inside') return view
  return { start: dayString(dayNumber(day) - view.days / 2), days: view.days }
}

/** The same length, with a day a quarter of the way in. */
export function viewAround({ days }: AxisView, day: string): AxisView {
  return { start: dayString(dayNumber(day) - days / 4), days }
}

/** Room for all of these days, with some air; nothing without a day. */
export function fitView(days: readonly string[]): AxisView | undefined {
  const numbers = days.filter((day) => isDay(day) && day < FAR_DAY).map(dayNumber)
  if (numbers.length === 0) return undefined

  const first = numbers.reduce((one, other) => Math.min(one, other))
  const last = numbers.reduce((one, other) => Math.max(one, other))
  const span = Math.max(AXIS_MIN_DAYS, last - first + 1)
  const air = Math.ceil(span * 0.03)
  const whole = Math.min(AXIS_MAX_DAYS, span + 2 * air)
  return { start: dayString(Math.round((first + last) / 2) - Math.floor(whole / 2)), days: whole }
}

export function viewBetween(first: string, last: string): AxisView {
  return { start: first, days: heldDays(dayNumber(last) - dayNumber(first) + 1) }
}

export function lastDayOf({ start, days }: AxisView): string {
  return dayString(dayNumber(start) + days - 1)
}

/** Where a day begins: from 0, the first day of the view, to 1, the end of its last. */
export function fractionOf({ start, days }: AxisView, day: string): number {
  return (dayNumber(day) - dayNumber(start)) / days
}

/** The day that lies at a fraction; beyond the ends it is the first or the last one. */
export function dayAt({ start, days }: AxisView, fraction: number): string {
  return dayString(dayNumber(start) + Math.min(Math.max(Math.floor(fraction * days), 0), days - 1))
}

export function sideOf(view: AxisView, day: string): 'before' | 'inside' | 'after' {
  const at = fractionOf(view, day)
  if (at < 0) return 'before'
  return at >= 1 ? 'after' : 'inside'
}

/** What shows of a span, in fractions of the view. */
export interface BarInView {
  readonly left: number
  readonly width: number
  readonly runsBefore: boolean
  readonly runsAfter: boolean
}

/** A span without an end runs out of the view there; one that lies outside it has no bar. */
export function barInView(
  view: AxisView,
  from: string | undefined,
  to: string | undefined,
): BarInView | undefined {
  const start = from === undefined ? -Infinity : fractionOf(view, from)
  const end = to === undefined ? Infinity : fractionOf(view, to) + 1 / view.days
  if (end <= 0 || start >= 1) return undefined

  const left = Math.max(0, start)
  return { left, width: Math.min(1, end) - left, runsBefore: start < 0, runsAfter: end > 1 }
}
