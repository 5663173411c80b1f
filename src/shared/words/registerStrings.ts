import type { Language } from './languages.ts'
import type { TextTable } from './wordRows.ts'
import { WORDS } from './wordTables.ts'

/** Words that parts of the app bring along when they load. */
export const REGISTERED: Readonly<Record<Language, Map<string, string>>> = {
  nl: new Map(),
  de: new Map(),
  en: new Map(),
}

/** Adds words, and answers the keys it left out because they are the app's own. When strict it throws instead. */
export function registerStrings(
  language: Language,
  table: TextTable,
  { strict = false }: { strict?: boolean } = {},
): string[] {
  const refused = [...table.keys()].filter((key) => WORDS.has(key))
  if (strict && refused.length > 0) {
    throw new Error(
      `registerStrings: these keys belong to the app itself and cannot be replaced: ${refused.join(', ')}`,
    )
  }

  for (const [key, text] of table) {
    if (!WORDS.has(key)) REGISTERED[language].set(key, text)
  }
  return refused
}
