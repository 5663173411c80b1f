/**
 * One row of the table that `npm run bench` prints: ours beside the bare library or the plainest code that does
 * the same. Both run in turn on the same machine, so only their ratio counts.
 */
export interface Measure {
  readonly what: string
  ours(): unknown
  plain(): unknown
  /** What the two figures count, where both answer them instead of being timed. */
  readonly unit?: string
  /** The ratio that this measure should not pass, where one was agreed. */
  readonly most?: number
}

/** Measures that need something made first, and given back when they are done. */
export interface Measures {
  readonly rows: readonly Measure[]
  close?(): unknown
}
