import type { WordRows } from './wordRows.ts'

/** Keys of technology, register, service, blocks. */
export const technologyWords: WordRows = {
  'blocks.capability': { en: 'Capability', nl: 'Capability', de: 'Fähigkeit' },
  'blocks.evaluationGrid': {
    en: 'How well the options fit',
    nl: 'Hoe goed de opties passen',
    de: 'Wie gut die Optionen passen',
  },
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
  'blocks.failsMust': { en: 'fails a must', nl: 'mist een must', de: 'verfehlt ein Muss' },
  'blocks.fitHere': { en: 'Fit here', nl: 'Past hier', de: 'Passung hier' },
  'blocks.level0': { en: 'not at all', nl: 'helemaal niet', de: 'gar nicht' },
  'blocks.level1': { en: 'a little', nl: 'een beetje', de: 'ein wenig' },
  'blocks.level2': { en: 'half', nl: 'half', de: 'halb' },
  'blocks.level3': { en: 'mostly', nl: 'grotendeels', de: 'weitgehend' },
  'blocks.level4': { en: 'fully', nl: 'volledig', de: 'vollständig' },
  'blocks.must': { en: 'must', nl: 'must', de: 'Muss' },
  'blocks.neededHere': { en: 'Needed here', nl: 'Hier nodig', de: 'Hier gebraucht' },
  'blocks.percent': { en: '{value} %', nl: '{value} %', de: '{value} %' },
  'blocks.requirements': { en: 'Requirements', nl: 'Eisen', de: 'Anforderungen' },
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
