import type { Language } from './languages.ts'

/** One area's words: each row is a key with its text in every language. */
export type WordRows = Readonly<Record<string, Readonly<Record<Language, string>>>>

/** The words of one language. A map, since keys are also made from words of an address or a file. */
export type TextTable = ReadonlyMap<string, string>

export function textsIn(rows: WordRows, language: Language): TextTable {
  return new Map(Object.entries(rows).map(([key, texts]) => [key, texts[language]]))
}
