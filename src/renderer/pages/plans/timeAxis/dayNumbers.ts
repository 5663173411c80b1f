import { addDays, daysBetween } from '#renderer/model/kinds/storedDays.ts'

const FIRST = '1970-01-01'

/** From here on a day says "for ever", and no axis makes room for it. */
export const FAR_DAY = '2900-01-01'

/** Whole days since 1970; no number for a text that is no day. */
export function dayNumber(day: string): number {
  return daysBetween(FIRST, day.slice(0, FIRST.length))
}

/** The day nearest to a number, which may have a fraction. */
export function dayString(number: number): string {
  return addDays(FIRST, Math.round(number))
}
