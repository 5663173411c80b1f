import type { WordRows } from './wordRows.ts'

/** Keys of conway, map. */
export const mapsWords: WordRows = {
  'conway.anInteraction': { en: 'Interaction', nl: 'Samenwerking', de: 'Zusammenarbeit' },
}
