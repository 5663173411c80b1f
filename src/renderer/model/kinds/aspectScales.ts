/*
 * Builds rating scales, finds them by key, and tests values and whole lists against them.
 * aspectScale fills in bounds and trims texts but refuses nothing; aspectScalesRefusal does the
 * judging, on data of unknown shape, and answers true when the list must be refused. Bounds and
 * rated values alike must be whole numbers.
 */
import { isPlainRecord } from '../lists/plainData.ts'

const DEFAULT_SCALE_RANGE = { min: 1, max: 5 } as const
/**
 * Compared with max minus min, so 0 to 100 passes with its 101 values and 0 to 101 is refused.
 */
const MOST_SCALE_STEPS = 101

/** A scale on which the organisation rates its functions. */
export interface AspectScale {
  readonly key: string
  readonly label: string
  readonly min: number
  readonly max: number
  readonly code?: string
}

interface ScaleRange {
  readonly min?: number | undefined
  readonly max?: number | undefined
  readonly code?: string | undefined
}

export function aspectScale(key: string, label: string, range: ScaleRange = {}): AspectScale {
  const { min = DEFAULT_SCALE_RANGE.min, max = DEFAULT_SCALE_RANGE.max } = range
  const code = range.code?.trim()
  // A code that is blank after trimming leaves no code key at all, since spreading an empty text
  // adds nothing.
  return { key, label: label.trim(), min, max, ...(code && { code }) }
}

export function scaleOf(scales: readonly AspectScale[], key: string): AspectScale | undefined {
  return scales.find((scale) => scale.key === key)
}

export function onScale({ min, max }: AspectScale, value: unknown): value is number {
  return isWhole(value) && value >= min && value <= max
}

/** Whether a list of scales cannot be kept. */
export function aspectScalesRefusal(scales: unknown): boolean {
  if (!Array.isArray(scales) || !scales.every(scaleHolds)) return true
  // Keys are read only once every entry has passed; a repeated key makes the set smaller than the
  // list.
  return new Set(scales.map(({ key }) => key)).size < scales.length
}

function scaleHolds(scale: unknown): scale is AspectScale {
  if (!isPlainRecord(scale)) return false
  const { key, label, min, max } = scale
  return (
    typeof key === 'string' &&
    key !== '' &&
    typeof label === 'string' &&
    label.trim() !== '' &&
    isWhole(min) &&
    isWhole(max) &&
    min < max &&
    max - min < MOST_SCALE_STEPS
  )
}

const isWhole = (value: unknown): value is number => Number.isInteger(value)
