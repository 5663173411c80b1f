import type { Translate } from '#shared/words/interpolate.ts'

/** Words that begin a line, as they stand inside one. German nouns and abbreviations keep their capital. */
export function midSentence(words: string, t: Translate): string {
  const isWord = /^\p{Lu}\p{Ll}/u.test(words)
  if (!isWord || t('org.checksMostlyLower') !== 'yes') return words
  return words.charAt(0).toLocaleLowerCase() + words.slice(1)
}
