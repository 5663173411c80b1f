import { grouped } from '#renderer/model/lists/grouped.ts'

import { type AxisScale, type AxisView, lastDayOf, scaleOf } from './axisView.ts'
import { dayNumber, dayString } from './dayNumbers.ts'

type RulerUnit = 'week' | 'month' | 'quarter' | 'year'

/** One unit of time on the ruler, in fractions of the view. */
export interface RulerCell {
  readonly key: string
  readonly left: number
  readonly width: number
  readonly unit: RulerUnit
  /** The first day of the unit, which may lie before the view. */
  readonly day: string
  /** A year begins here. */
  readonly major: boolean
}

export interface WordedCell extends RulerCell {
  /** As much of its words as there is room for. */
  readonly word: string
}

const UNIT_OF: { readonly [scale in AxisScale]: RulerUnit } = {
  weeks: 'week',
  months: 'month',
  quarters: 'quarter',
  years: 'year',
}
const UNITS = ['week', 'month', 'quarter', 'year'] as const
const TYPICAL_DAYS: { readonly [unit in RulerUnit]: number } = {
  week: 7,
  month: 30.4,
  quarter: 91.3,
  year: 365.25,
}
const SHORTEST_MONTH = 27.5
const MONTHS = { month: 1, quarter: 3, year: 12 }
/** How many years one cell spans where single ones would have no room for their words. */
const YEARS_TOGETHER = [1, 2, 5, 10, 20, 50]

const CELL_AT_LEAST = 28
/** A day has no shorter form, as a month has. */
const WEEK_CHARS = 6
const CELL_PADDING = 8
const MS = 24 * 60 * 60 * 1000

/** The ruler over a view, with the words that fit. Before the width is measured all words are whole. */
export function wordedRuler(
  view: AxisView,
  width: number,
  locale: string,
  charWidth: number,
): readonly WordedCell[] {
  const cells = rulerCells(view, width, charWidth)
  const fits = (cell: RulerCell, word: string) =>
    width <= 0 || word.length * charWidth <= cell.width * width - CELL_PADDING
  const years = yearWords(cells, locale, fits)
  const named = cells.map((cell): WordedCell => {
    const word = cellWord(cell, locale)
    return { ...cell, word: years.get(cell) ?? (fits(cell, word) ? word : '') }
  })
  // All months of a ruler read alike. One that is cut off at an edge says nothing of the others.
  const abbreviates = named.some(
    ({ unit, word, width: share }) => unit === 'month' && word === '' && share * view.days > SHORTEST_MONTH,
  )
  if (!abbreviates) return named
  return cells.map((cell) => {
    const initial = cellWord(cell, locale).slice(0, 1).toLocaleUpperCase(locale)
    return { ...cell, word: years.get(cell) ?? (fits(cell, initial) ? initial : '') }
  })
}

/** Names each year once: beside the first day that has room for both, else alone where it begins. */
function yearWords(
  cells: readonly RulerCell[],
  locale: string,
  fits: (cell: RulerCell, word: string) => boolean,
): ReadonlyMap<RulerCell, string> {
  const words = new Map<RulerCell, string>()
  for (const [year, ofYear] of grouped(cells, ({ day }) => [yearOf(day)])) {
    const beside = ofYear.find((cell) => fits(cell, datedWord(cell, locale)))
    const alone = ofYear.find((cell) => fits(cell, year))
    if (beside) words.set(beside, datedWord(beside, locale))
    else if (alone) words.set(alone, year)
  }
  return words
}

function rulerCells(view: AxisView, width: number, charWidth: number): readonly RulerCell[] {
  const first = dayNumber(view.start)
  const { unit, months } = stepFor(view, width, charWidth)
  const cells: RulerCell[] = []
  for (let start = stepStart(first, months); start < first + view.days; start = nextStep(start, months)) {
    const left = Math.max(0, (start - first) / view.days)
    const right = Math.min(1, (nextStep(start, months) - first) / view.days)
    const major = start >= first && isNewYear(start)
    cells.push({
      key: `${unit}-${start}`,
      left,
      width: right - left,
      unit,
      day: dayString(start),
      major,
    })
  }
  return cells
}

interface Step {
  readonly unit: RulerUnit
  /** None in a week. */
  readonly months: number
}

/** The unit of the view's scale, or a coarser one where its cells would be too narrow. */
function stepFor(view: AxisView, width: number, charWidth: number): Step {
  const dayWidth = width > 0 ? width / view.days : Infinity
  const wanted = UNITS.slice(UNITS.indexOf(UNIT_OF[scaleOf(view)]))
  const atLeast = (each: RulerUnit) =>
    each === 'week' ? WEEK_CHARS * charWidth + CELL_PADDING : CELL_AT_LEAST
  const unit = wanted.find((each) => TYPICAL_DAYS[each] * dayWidth >= atLeast(each)) ?? 'year'
  if (unit === 'week') return { unit, months: 0 }
  if (unit !== 'year') return { unit, months: MONTHS[unit] }

  const yearWidth = TYPICAL_DAYS.year * dayWidth
  const room = 4 * charWidth + CELL_PADDING
  const years = YEARS_TOGETHER.find((count) => count * yearWidth > room) ?? 100
  return { unit, months: years * MONTHS.year }
}

/** The first day of the step that holds a day. All are day numbers. */
function stepStart(day: number, months: Step['months']): number {
  // The first day of 1970 was a Thursday, and a week begins on a Monday.
  if (months === 0) return day - ((((day + 3) % 7) + 7) % 7)
  const date = new Date(day * MS)
  const month = date.getUTCFullYear() * 12 + date.getUTCMonth()
  return monthStart(0, Math.floor(month / months) * months)
}

function nextStep(start: number, months: Step['months']): number {
  if (months === 0) return start + 7
  const date = new Date(start * MS)
  return monthStart(date.getUTCFullYear(), date.getUTCMonth() + months)
}

function monthStart(year: number, month: number): number {
  const date = new Date(0)
  // Unlike `Date.UTC` this takes a year below 100 for what it is.
  return date.setUTCFullYear(year, month, 1) / MS
}

function isNewYear(day: number): boolean {
  const date = new Date(day * MS)
  return date.getUTCMonth() === 0 && date.getUTCDate() === 1
}

/** What a cell says where its year is known. */
function cellWord({ unit, day }: RulerCell, locale: string): string {
  switch (unit) {
    case 'year':
      return yearOf(day)
    case 'quarter':
      return `Q${Math.ceil(Number(day.slice(5, 7)) / 3)}`
    case 'month':
      return monthName(day, locale)
    case 'week':
      return formats(locale).short.format(dateOf(day))
  }
}

/** All that a cell has to say. */
export function datedWord(cell: RulerCell, locale: string): string {
  if (cell.unit === 'year') return yearOf(cell.day)
  if (cell.unit === 'week') return formats(locale).dated.format(dateOf(cell.day))
  return `${cellWord(cell, locale)} ${yearOf(cell.day)}`
}

/** The first and the last month of a view. */
export function monthWords(view: AxisView, locale: string): { readonly from: string; readonly to: string } {
  const said = (day: string) => `${monthName(day, locale)} ${yearOf(day)}`
  return { from: said(view.start), to: said(lastDayOf(view)) }
}

const yearOf = (day: string) => day.slice(0, 4)
const dateOf = (day: string) => new Date(dayNumber(day) * MS)

function monthName(day: string, locale: string): string {
  const parts = formats(locale).short.formatToParts(dateOf(day))
  return parts.find(({ type }) => type === 'month')?.value ?? ''
}

interface Formats {
  readonly short: Intl.DateTimeFormat
  readonly dated: Intl.DateTimeFormat
}

const known = new Map<string, Formats>()

/** Making a format takes far longer than using it. */
function formats(locale: string): Formats {
  const options = { timeZone: 'UTC', day: 'numeric', month: 'short' } as const
  const held = known.get(locale) ?? {
    short: new Intl.DateTimeFormat(locale, options),
    dated: new Intl.DateTimeFormat(locale, { ...options, year: 'numeric' }),
  }
  known.set(locale, held)
  return held
}

/** About how wide one character of a ruler is, in pixels. */
export function rulerCharPx(fontPx: number): number {
  return fontPx * 0.8125 * 0.56
}

export function rootFontPx(): number {
  return parseFloat(getComputedStyle(document.documentElement).fontSize) || 16
}
