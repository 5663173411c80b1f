import { type Language, LOCALE } from '#shared/words/languages.ts'

import { parseDay } from '../kinds/storedDays.ts'

type DayField = 'day' | 'month' | 'year'

/** How a language writes a day in figures. */
export type DayPattern = { order: readonly DayField[]; separator: string }

const FORMATS = new Map<string, Intl.DateTimeFormat>()

/**
 * Kept, as making a format takes many times longer than writing a day with it. One keeps the time zone in which it was
 * made, and a machine may travel while the page is open.
 */
export function dateFormat(language: Language, form: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  const key = `${language} ${new Date().getTimezoneOffset()} ${JSON.stringify(form)}`
  const kept = FORMATS.get(key)
  if (kept) return kept

  const made = new Intl.DateTimeFormat(LOCALE[language], form)
  FORMATS.set(key, made)
  return made
}

/** A day as people write it; a text that is no day comes back as it is. */
export function formatDay(day: string, language: Language): string {
  if (!parseDay(day)) return day
  const form = { day: 'numeric', month: 'short', year: 'numeric', timeZone: 'UTC' } as const
  return dateFormat(language, form).format(Date.parse(`${day.trim()}T00:00:00Z`))
}

/** Day and time of a moment, with its year only when that is not the present one. */
export function formatMoment(moment: Date | string | number, language: Language, now = new Date()): string {
  const date = new Date(moment)
  if (Number.isNaN(date.getTime())) return String(moment)
  return dateFormat(language, { ...dayForm(date, now), hour: '2-digit', minute: '2-digit' }).format(date)
}

/** To the second and always with its year, for what others look up by it. */
export function formatExactMoment(moment: string, language: Language): string {
  const date = new Date(moment)
  if (Number.isNaN(date.getTime())) return moment
  const time = { hour: '2-digit', minute: '2-digit', second: '2-digit' } as const
  return dateFormat(language, { day: 'numeric', month: 'short', year: 'numeric', ...time }).format(date)
}

/** The day on which a moment falls where the person is, with its year as above. A mere day is the same everywhere. */
export function formatDayOf(moment: string | number, language: Language, now = new Date()): string {
  const date = parseDay(String(moment)) ?? new Date(moment)
  return Number.isNaN(date.getTime()) ? String(moment) : dateFormat(language, dayForm(date, now)).format(date)
}

function dayForm(date: Date, now: Date): Intl.DateTimeFormatOptions {
  const isOfThisYear = date.getFullYear() === now.getFullYear()
  return { day: 'numeric', month: 'short', ...(!isOfThisYear && { year: 'numeric' }) }
}

export function clockTime(date: Date, language: Language): string {
  return dateFormat(language, { hour: '2-digit', minute: '2-digit' }).format(date)
}

export function dayPattern(language: Language): DayPattern {
  const sample = new Date(2026, 10, 8)
  const format = dateFormat(language, { day: '2-digit', month: '2-digit', year: 'numeric' })
  const parts = format.formatToParts(sample)

  return {
    order: parts.map((part) => part.type).filter(isDayField),
    separator: parts.find((part) => part.type === 'literal')?.value ?? '-',
  }
}

function isDayField(type: string): type is DayField {
  return type === 'day' || type === 'month' || type === 'year'
}

const TYPED_DAY = /^(\d{1,4})[-./ ](\d{1,2})[-./ ](\d{1,4})$/

/** The stored day that a person means by figures in the order of their language; nothing while they are none. */
export function typedDayIn(text: string, language: Language): string | undefined {
  const typed = text.trim()
  if (parseDay(typed)) return typed

  const groups = TYPED_DAY.exec(typed)?.slice(1)
  if (!groups) return undefined

  const { order } = dayPattern(language)
  const group = (field: DayField) => groups[order.indexOf(field)] ?? ''
  // A year of two figures is not guessed.
  if (group('year').length !== 4) return undefined

  const day = `${group('year')}-${group('month').padStart(2, '0')}-${group('day').padStart(2, '0')}`
  return parseDay(day) ? day : undefined
}

/** What keeps typed words from being a day: its year, that there is such a `day`, or the form in which it is written. */
export function missingOfDay(text: string): 'day' | 'form' | 'year' {
  const typed = text.trim()
  if (/^\d{1,2}[-./ ]\d{1,2}([-./ ]\d{0,3})?$/.test(typed)) return 'year'
  return /^\d{1,2}[-./ ]\d{1,2}[-./ ]\d{4}$/.test(typed) ? 'day' : 'form'
}
