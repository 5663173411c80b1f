import type { WordRows } from './wordRows.ts'

/** Keys of adr, blockDecision. */
export const decisionsWords: WordRows = {
  'adr.tplBad': { en: 'Bad, because …', nl: 'Slecht, want …', de: 'Schlecht, weil …' },
  'adr.tplConfirmation': { en: 'Confirmation', nl: 'Toetsing', de: 'Überprüfung' },
  'adr.tplConsequences': { en: 'Consequences', nl: 'Gevolgen', de: 'Folgen' },
  'adr.tplContext': {
    en: 'Context and problem statement',
    nl: 'Context en probleemstelling',
    de: 'Kontext und Problemstellung',
  },
  'adr.tplDriver': {
    en: 'A concern, a requirement, …',
    nl: 'Een zorg, een eis, …',
    de: 'Ein Anliegen, eine Anforderung, …',
  },
  'adr.tplDrivers': { en: 'Decision drivers', nl: 'Drijfveren', de: 'Einflussfaktoren' },
  'adr.tplGood': { en: 'Good, because …', nl: 'Goed, want …', de: 'Gut, weil …' },
  'adr.tplMore': { en: 'More information', nl: 'Meer informatie', de: 'Weitere Informationen' },
  'adr.tplOptions': { en: 'Considered options', nl: 'Overwogen opties', de: 'Betrachtete Optionen' },
  'adr.tplOutcome': { en: 'Decision outcome', nl: 'Besluit', de: 'Entscheidung' },
}
