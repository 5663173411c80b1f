/** The endings that a stem may lose, in the order in which they are tried. */
const ENDINGS = {
  nl: ['ingen', 'ing', 'en', 'e', 't', 's'],
  de: ['ungen', 'ere', 'ung', 'ern', 'en', 'er', 'es', 'e', 'n', 's'],
}

/** A language whose words are found whatever their inflection. */
export type StemLanguage = keyof typeof ENDINGS

const LEAST_STEM = 3

/** A text without capitals and accents, for matching; many write "ss" for "ß". */
export function fold(text: string): string {
  return text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replaceAll('ß', 'ss')
}

export function queryTokens(query: string): string[] {
  return fold(query).split(/\s+/).filter(Boolean)
}

/** Whether every word of the query stands somewhere in the terms; a query without words matches. */
export function matchesQuery(query: string, terms: readonly (string | undefined)[]): boolean {
  const searched = fold(terms.filter(Boolean).join(' '))
  return queryTokens(query).every((token) => searched.includes(token))
}

/** As `matchesQuery`, by the stems of words: "boom" finds "bomen". */
export function matchesStems(
  query: string,
  texts: readonly (string | undefined)[],
  language: StemLanguage,
): boolean {
  const stems = texts.flatMap((text) => queryTokens(text ?? '')).map((word) => stemOf(word, language))
  return queryTokens(query).every((token) => {
    const sought = stemOf(token, language)
    return stems.some((stem) => stem.includes(sought))
  })
}

export function stemOf(word: string, language: StemLanguage): string {
  const folded = fold(word)
  const ending = ENDINGS[language].find(
    (each) => folded.endsWith(each) && folded.length - each.length >= LEAST_STEM,
  )
  const stem = folded.slice(0, folded.length - (ending?.length ?? 0))
  return language === 'nl' ? withSingleLetters(stem) : stem
}

/** Dutch doubles a letter by the syllable it stands in, so "boom" and "bomen" differ in it. */
function withSingleLetters(stem: string): string {
  return stem.replace(/([aeou])\1/g, '$1').replace(/([^aeiou])\1$/, '$1')
}
