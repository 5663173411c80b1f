import type { Language } from './languages.ts'

/** A word that is no plain word: "API", "C4", "SaaS". Its letters stay as they are. */
const SPELLED = /^\p{Lu}\S*[\p{Lu}\d]/u

/** A label as it reads in running text. German labels are nouns and keep their capital. */
export function inSentence(label: string, language: Language): string {
  if (language === 'de') return label
  if (language === 'nl' && /^IJ\p{Ll}/u.test(label)) return `ij${label.slice(2)}`
  return SPELLED.test(label) ? label : label.charAt(0).toLowerCase() + label.slice(1)
}

/** The word for how something stands, as it reads in running text: it is no noun, and small in German too. */
export function stateInSentence(label: string): string {
  return label.charAt(0).toLowerCase() + label.slice(1)
}

/** A label as it reads by itself, in a list or at the start of a line. */
export function standingAlone(label: string, language: Language): string {
  const first = language === 'nl' && label.startsWith('ij') ? 2 : 1
  return label.slice(0, first).toUpperCase() + label.slice(first)
}
