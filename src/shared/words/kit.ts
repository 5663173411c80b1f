import type { WordRows } from './wordRows.ts'

/** Keys of kit, field, md. */
export const kitWords: WordRows = {
  'kit.menu.more': { en: 'More', nl: 'Meer', de: 'Mehr' },
}
