import type { WordRows } from './wordRows.ts'

/** Keys of technology, register, service, blocks. */
export const technologyWords: WordRows = {
  'blocks.factBlock': {
    en: 'This is a building block.',
    nl: 'Dit is een bouwsteen.',
    de: 'Dies ist ein Baustein.',
  },
  'blocks.factChosen': {
    en: 'Chosen as {sbb} for {block} in {scope}.',
    nl: 'Gekozen als {sbb} voor {block} in {scope}.',
    de: 'Als {sbb} für {block} in {scope} gewählt.',
  },
  'blocks.factEvaluation': { en: 'See the evaluation', nl: 'Evaluatie bekijken', de: 'Bewertung ansehen' },
  'blocks.factOpen': { en: 'Open the block', nl: 'Bouwsteen openen', de: 'Baustein öffnen' },
  'register.applicationsOne': {
    en: '{count} application',
    nl: '{count} applicatie',
    de: '{count} Anwendung',
  },
  'register.applicationsOther': {
    en: '{count} applications',
    nl: '{count} applicaties',
    de: '{count} Anwendungen',
  },
  'register.outsideOne': {
    en: '{count} outside',
    nl: '{count} buiten de organisatie',
    de: '{count} außerhalb',
  },
  'register.outsideOther': {
    en: '{count} outside',
    nl: '{count} buiten de organisatie',
    de: '{count} außerhalb',
  },
  'register.ownedOne': {
    en: '{count} with an owner',
    nl: '{count} met een eigenaar',
    de: '{count} mit Eigentümer',
  },
  'register.ownedOther': {
    en: '{count} with an owner',
    nl: '{count} met een eigenaar',
    de: '{count} mit Eigentümer',
  },
}
