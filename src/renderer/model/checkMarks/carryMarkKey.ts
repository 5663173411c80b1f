import { patched } from '../commands/recordChanges.ts'
import type { CheckMark } from '../kinds/checkMark.ts'

/** Which subjects of a finding's key are scope paths. */
const PATH_SUBJECTS = new Map([
  ['check.scopeTypeDisagrees', 0],
  ['check.scopeTypeUnserved', 0],
  ['check.causeExplainsObservationBelow', 1],
])

/** A mark follows the scopes that its finding names. */
export function carryMarkKey(mark: CheckMark, carry: (path: string) => string): CheckMark {
  const at = PATH_SUBJECTS.get(mark.check)
  const subjects = mark.key.split(' ')
  const path = at === undefined ? undefined : subjects[at]
  if (at === undefined || path === undefined) return mark
  return patched(mark, { key: subjects.with(at, carry(path)).join(' ') }).record
}
