import { type Language, LOCALE } from '#shared/words/languages.ts'

import { parseDay } from './storedDays.ts'

type DayField = 'day' | 'month' | 'year'

/** How a language writes a day in figures. */
export type DayPattern = { order: readonly DayField[]; separator: string }

const DAY_FORMAT = new Map<Language, Intl.DateTimeFormat>()

/** A day as people write it; a text that is no day comes back as it is. */
export function formatDay(day: string, language: Language): string {
  const date = parseDay(day)
  return date ? dayFormat(language).format(date) : day
}

function dayFormat(language: Language): Intl.DateTimeFormat {
  const kept = DAY_FORMAT.get(language)
  if (kept) return kept

  const made = new Intl.DateTimeFormat(LOCALE[language], { day: 'numeric', month: 'short', year: 'numeric' })
  DAY_FORMAT.set(language, made)
  return made
}

/** Day and time of a moment, with its year only when that is not the present one. */
export function formatMoment(moment: Date | string | number, language: Language, now = new Date()): string {
  const date = new Date(moment)
  if (Number.isNaN(date.getTime())) return String(moment)

  return date.toLocaleString(LOCALE[language], {
    day: 'numeric',
    month: 'short',
    ...(date.getFullYear() !== now.getFullYear() && { year: 'numeric' }),
    hour: '2-digit',
    minute: '2-digit',
  })
}

export function clockTime(date: Date, language: Language): string {
  return date.toLocaleTimeString(LOCALE[language], { hour: '2-digit', minute: '2-digit' })
}

export function dayPattern(language: Language): DayPattern {
  const sample = new Date(2026, 10, 8)
  const parts = new Intl.DateTimeFormat(LOCALE[language], {
    day: '2-digit',
    month: '2-digit',
    year: 'numeric',
  }).formatToParts(sample)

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
