import type { Translate } from '#shared/words/interpolate.ts'

/** Says in words what others have written since the person looked, where the change would take its place. */
export type Meanwhile<Stored> = (stored: Stored) => string | undefined

interface CellVersions<Cell> {
  readonly saw: Cell
  /** What the person says of it. */
  readonly said: Partial<Cell>
  /** What they said of it earlier. */
  readonly before?: readonly Partial<Cell>[]
  readonly now: Cell
}

export function writtenMeanwhile<Cell extends object>(
  { saw, said, before = [], now }: CellVersions<Cell>,
  wordsOf: (cell: Cell) => string,
  t: Translate,
): string | undefined {
  const isLost = (Object.keys(said) as (keyof Cell)[]).some((field) => {
    const known = [saw, said, ...before.filter((each) => field in each)]
    return known.every((each) => (each[field] ?? '') !== (now[field] ?? ''))
  })
  return isLost ? t('blocks.writtenMeanwhile', { now: wordsOf(now) }) : undefined
}
