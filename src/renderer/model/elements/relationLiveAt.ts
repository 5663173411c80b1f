import type { Relation } from '../kinds/relation.ts'
import { isDay } from '../kinds/storedDays.ts'

/** Whether a relation stands on a day; its first and its last day count. */
export function relationLiveAt(
  { validFrom, validUntil }: Pick<Relation, 'validFrom' | 'validUntil'>,
  day: string,
): boolean {
  return !(isDay(validFrom) && validFrom > day) && !(isDay(validUntil) && validUntil < day)
}
