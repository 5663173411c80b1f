/*
 * Decides whether dated records and units hold on a given day, comparing days as text. An absent
 * bound, or one that isDay rejects, limits nothing. The two ends differ: until is the last day
 * that counts, while retired is the first that no longer does.
 */
import type { Element } from './element.ts'
import { dayBefore, isDay } from './storedDays.ts'

interface Dated {
  readonly from?: string
  /** The last day. */
  readonly until?: string
}

type Dates = Pick<Element, 'lifecycleDates'>

/** Whether a record holds on a day. What is no day bounds nothing. */
export function runsOn(record: Dated, day: string): boolean {
  const { from } = record
  const isAhead = from !== undefined && from > day && isDay(from)
  return !isAhead && !endedBy(record, day)
}

/**
 * A record until the 1st still runs on the 1st and has ended on the 2nd.
 */
export function endedBy({ until }: Dated, day: string): boolean {
  return until !== undefined && until < day && isDay(until)
}

export function unitOn(unit: Dates, day: string): boolean {
  const live = unit.lifecycleDates?.live
  const isAhead = live !== undefined && live > day && isDay(live)
  return !isAhead && !unitEnded(unit, day)
}

export function unitEnded({ lifecycleDates }: Dates, day: string): boolean {
  const retired = lifecycleDates?.retired
  // Equality counts as ended here: a unit retired on the 1st is gone that day.
  return retired !== undefined && retired <= day && isDay(retired)
}

export function unitLastDay({ lifecycleDates }: Dates): string | undefined {
  const retired = lifecycleDates?.retired
  // Steps back one day to give an inclusive end, comparable with until.
  return isDay(retired) ? dayBefore(retired) : undefined
}
