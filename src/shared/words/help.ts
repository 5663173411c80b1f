import type { WordRows } from './wordRows.ts'

/** Keys of help, guidance. */
export const helpWords: WordRows = {
  'help.results': {
    en: '{count} places say “{query}”',
    nl: '“{query}” staat op {count} plaatsen',
    de: '„{query}“ steht an {count} Stellen',
  },
}
