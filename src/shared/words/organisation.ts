import type { WordRows } from './wordRows.ts'

/** Keys of chart, unit, reportingLine, assign. */
export const organisationWords: WordRows = {
  'reportingLine.loop': {
    en: 'This line would lead in a circle from {day} on: {chain}.',
    nl: 'Deze lijn zou vanaf {day} in een kring lopen: {chain}.',
    de: 'Diese Linie würde ab dem {day} im Kreis führen: {chain}.',
  },
  'reportingLine.position': { en: '{role} in {unit}', nl: '{role} in {unit}', de: '{role} in {unit}' },
  'reportingLine.self': {
    en: 'A role cannot report to itself in the same unit.',
    nl: 'Een rol kan binnen dezelfde eenheid niet aan zichzelf rapporteren.',
    de: 'Eine Rolle kann in derselben Einheit nicht an sich selbst berichten.',
  },
}
