/** A calendar day as records keep it; texts of this form compare in the order of their days. */
const DAY = /^\d{4}-\d{2}-\d{2}$/

const MS_IN_DAY = 24 * 60 * 60 * 1000
const FIRST_DAY = '0000-01-01'
const LAST_DAY = '9999-12-31'

/** Local midnight of a stored day; nothing when the calendar has no such day. */
export function parseDay(text: string): Date | undefined {
  const day = text.trim()
  if (!DAY.test(day)) return undefined

  const [year = 0, month = 0, dayOfMonth = 0] = day.split('-').map(Number)
  // The constructor takes a year below 100 for one of the years from 1900 on.
  const date = new Date(2000, 0, 1)
  date.setFullYear(year, month - 1, dayOfMonth)
  const isReal = date.getFullYear() === year && date.getMonth() === month - 1 && date.getDate() === dayOfMonth
  return isReal ? date : undefined
}

export function isDay(value: unknown): value is string {
  return typeof value === 'string' && DAY.test(value) && parseDay(value) !== undefined
}

export function today(now = new Date()): string {
  const pad = (part: number, length: number) => String(part).padStart(length, '0')
  return `${pad(now.getFullYear(), 4)}-${pad(now.getMonth() + 1, 2)}-${pad(now.getDate(), 2)}`
}

/** The day on which a moment falls where the person is. */
export function dayOfMoment(milliseconds: number): string {
  return today(new Date(milliseconds))
}

/** The day so many days later, or earlier; it stays within the years that a stored day can say. */
export function addDays(day: string, count: number): string {
  if (!isDay(day)) return day

  const moved = Math.min(Math.max(dayNumber(day) + count, dayNumber(FIRST_DAY)), dayNumber(LAST_DAY))
  return new Date(moved * MS_IN_DAY).toISOString().slice(0, LAST_DAY.length)
}

export function dayBefore(day: string): string {
  return addDays(day, -1)
}

export function daysBetween(from: string, until: string): number {
  return dayNumber(until) - dayNumber(from)
}

/** Counted in UTC, where every day has the same length. */
function dayNumber(day: string): number {
  return Date.parse(`${day}T00:00:00Z`) / MS_IN_DAY
}
