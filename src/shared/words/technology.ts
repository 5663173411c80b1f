import type { WordRows } from './wordRows.ts'

/** Keys of technology, register, service, blocks. */
export const technologyWords: WordRows = {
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
