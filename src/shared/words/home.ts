import type { WordRows } from './wordRows.ts'

/** Keys of org, scope, move, landscape. */
export const homeWords: WordRows = {
  'org.scopesOne': { en: '1 scope', nl: '1 scope', de: '1 Bereich' },
  'org.scopesOther': { en: '{count} scopes', nl: '{count} scopes', de: '{count} Bereiche' },
}
