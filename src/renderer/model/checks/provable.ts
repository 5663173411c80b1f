import { type CheckKey, NEEDS_EVERY_SCOPE } from './checkCatalogue.ts'

/** Without the findings that a scope which would not read can bring about: to put them right could remove what is there. */
export function provable<Found extends { readonly key: CheckKey }>(
  findings: readonly Found[],
  unread: readonly string[],
): readonly Found[] {
  return unread.length === 0 ? findings : findings.filter(({ key }) => !NEEDS_EVERY_SCOPE.has(key))
}
