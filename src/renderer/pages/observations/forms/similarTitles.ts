import { fold } from '#renderer/model/lists/searchStems.ts'

/** Shorter words stand in every title. */
const LEAST_WORD = 4
/** What follows mostly only bends a word. */
const STEM = 5
const LEAST_TITLE = 6
/** So many words two titles share. One that has fewer shares all of them. */
const SHARED = 2

const MOST = 3

/** The words by which a title is compared. */
export function titleWords(title: string): string[] {
  const words = fold(title).match(/[\p{L}\p{N}]+/gu) ?? []
  return [...new Set(words.filter(({ length }) => length >= LEAST_WORD).map((word) => word.slice(0, STEM)))]
}

/** The records whose titles seem to say the same as one that is being typed, the most alike first. */
export function similarTitles<Titled extends { readonly title: string }>(
  title: string,
  candidates: readonly Titled[],
): Titled[] {
  const own = title.trim().length < LEAST_TITLE ? [] : titleWords(title)
  if (own.length === 0) return []

  const compared = candidates.map((candidate) => {
    const words = new Set(titleWords(candidate.title))
    return { candidate, shared: own.filter((word) => words.has(word)).length }
  })
  return compared
    .filter(({ shared }) => shared >= Math.min(SHARED, own.length))
    .toSorted((one, other) => other.shared - one.shared)
    .slice(0, MOST)
    .map(({ candidate }) => candidate)
}
