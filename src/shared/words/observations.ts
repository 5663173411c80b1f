import type { WordRows } from './wordRows.ts'

/** Keys of observation, solution. */
export const observationsWords: WordRows = {
  'observation.tplAffected': { en: 'Who is affected', nl: 'Wie er last van heeft', de: 'Wer betroffen ist' },
  'observation.tplEvidence': { en: 'Evidence', nl: 'Bewijs', de: 'Belege' },
  'observation.tplSaw': { en: 'What was seen', nl: 'Wat er te zien was', de: 'Was zu sehen war' },
  'observation.tplVerify': { en: 'How to verify it', nl: 'Hoe we dit nagaan', de: 'Wie wir das prüfen' },
  'observation.tplWhy': { en: 'Why we think so', nl: 'Waarom we dit denken', de: 'Warum wir das denken' },
  'solution.tplAlternatives': { en: 'Alternatives', nl: 'Alternatieven', de: 'Alternativen' },
  'solution.tplCostsBenefits': { en: 'Costs and benefits', nl: 'Kosten en baten', de: 'Kosten und Nutzen' },
  'solution.tplIdea': { en: 'The idea', nl: 'Het idee', de: 'Die Idee' },
  'solution.tplRisks': { en: 'Risks', nl: 'Risico’s', de: 'Risiken' },
  'solution.tplSetUp': { en: 'How it is set up', nl: 'Hoe het is opgezet', de: 'Wie es aufgebaut ist' },
}
