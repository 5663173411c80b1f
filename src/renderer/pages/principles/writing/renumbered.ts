import type { Principle } from '#renderer/model/kinds/principle.ts'
import type { PrincipleDraft } from '#renderer/model/principles/principleDraft.ts'

/**
 * A draft whose new aspects are numbered on from the principle as it stands: somebody else may have added some since
 * the writing began, and citations name an aspect by its number.
 */
export function renumbered(
  draft: PrincipleDraft,
  begun: Principle | undefined,
  now: Principle | undefined,
): PrincipleDraft {
  const known = new Set([begun, now].flatMap((principle) => principle?.aspects.map(({ id }) => id) ?? []))
  const written = draft.aspects.filter(({ text }) => text.trim() !== '')
  const lastAspect = now?.lastAspect ?? 0
  const added = written
    .filter(({ id }) => !known.has(id))
    .map((aspect, at) => ({ ...aspect, number: lastAspect + 1 + at }))
  return {
    ...draft,
    aspects: [...written.filter(({ id }) => known.has(id)), ...added],
    lastAspect: lastAspect + added.length,
  }
}
