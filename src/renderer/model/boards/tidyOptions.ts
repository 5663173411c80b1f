import { isPlainRecord } from '../lists/plainData.ts'

const DIRECTIONS = ['horizontal', 'vertical', 'auto', 'hybrid'] as const
export const DENSITIES = ['compact', 'normal', 'spacious'] as const

/** How a board is tidied, or one of its groups. */
export interface TidyOptions {
  /** In which way the lines run; hybrid sets groups side by side and the cards in them below each other. */
  readonly direction: (typeof DIRECTIONS)[number]
  readonly density: (typeof DENSITIES)[number]
  /** Lines drawn by hand keep their routes. */
  readonly pinAnchorPoints: boolean
  readonly pinGroups: boolean
  readonly pinGroupContents: boolean
}

export const DEFAULT_TIDY_OPTIONS: TidyOptions = {
  direction: 'auto',
  density: 'normal',
  pinAnchorPoints: true,
  pinGroups: false,
  pinGroupContents: false,
}

export const BOARD_TIDY_DEFAULTS: TidyOptions = {
  ...DEFAULT_TIDY_OPTIONS,
  direction: 'hybrid',
  density: 'compact',
}

/** Stored settings; a field that does not read has that of the fallback. */
export function tidyOptions(value: unknown, fallback: TidyOptions): TidyOptions {
  if (!isPlainRecord(value)) return fallback
  const pin = (field: 'pinAnchorPoints' | 'pinGroups' | 'pinGroupContents') => {
    const stored = value[field]
    return typeof stored === 'boolean' ? stored : fallback[field]
  }
  return {
    direction: DIRECTIONS.find((each) => each === value.direction) ?? fallback.direction,
    density: DENSITIES.find((each) => each === value.density) ?? fallback.density,
    pinAnchorPoints: pin('pinAnchorPoints'),
    pinGroups: pin('pinGroups'),
    pinGroupContents: pin('pinGroupContents'),
  }
}
