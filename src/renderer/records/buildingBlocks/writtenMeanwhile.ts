import type { Translate } from '#shared/words/interpolate.ts'

/** Says in words what others have written since the person looked, where the change would take its place. */
export type Meanwhile<Stored> = (stored: Stored) => string | undefined

interface CellVersions<Cell> {
  readonly saw: Cell
  /** What the person says of it. */
  readonly said: Partial<Cell>
  readonly now: Cell
}

export function writtenMeanwhile<Cell extends object>(
  { saw, said, now }: CellVersions<Cell>,
  wordsOf: (cell: Cell) => string,
  t: Translate,
): string | undefined {
  const isLost = (Object.keys(said) as (keyof Cell)[]).some((field) => {
    const theirs = now[field] ?? ''
    return theirs !== (saw[field] ?? '') && theirs !== (said[field] ?? '')
  })
  return isLost ? t('blocks.writtenMeanwhile', { now: wordsOf(now) }) : undefined
}
