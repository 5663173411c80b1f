import { NEEDS_EVERY_SCOPE } from './checkCatalogue.ts'
import type { Finding } from './finding.ts'

/** Without the findings that a scope which would not read can bring about: to put them right could remove what is there. */
export function provable(findings: readonly Finding[], unread: readonly string[]): readonly Finding[] {
  return unread.length === 0 ? findings : findings.filter(({ key }) => !NEEDS_EVERY_SCOPE.has(key))
}
