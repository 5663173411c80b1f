import type { WordRows } from './wordRows.ts'

/** Keys of doc, drawing. */
export const documentsWords: WordRows = {
  'doc.criticality': { en: 'Criticality', nl: 'Belang', de: 'Kritikalität' },
  'doc.data': { en: 'Data', nl: 'Gegevens', de: 'Daten' },
  'doc.dataClassification': {
    en: 'Data classification',
    nl: 'Gegevensclassificatie',
    de: 'Datenklassifizierung',
  },
  'doc.decisions': { en: 'Decisions', nl: 'Besluiten', de: 'Entscheidungen' },
  'doc.interfaces': { en: 'Interfaces', nl: 'Koppelingen', de: 'Schnittstellen' },
  'doc.keyFunctions': { en: 'Key functions', nl: 'Belangrijkste functies', de: 'Wichtigste Funktionen' },
  'doc.lastReviewed': { en: 'Last reviewed', nl: 'Laatst nagekeken', de: 'Zuletzt geprüft' },
  'doc.operations': { en: 'Operations', nl: 'Beheer', de: 'Betrieb' },
  'doc.owner': { en: 'Owner', nl: 'Eigenaar', de: 'Eigentümer' },
  'doc.purpose': { en: 'Purpose', nl: 'Doel', de: 'Zweck' },
  // A description that begins with this label shows what stands beside it on cards, whatever the language.
  'doc.shortDescription': { en: 'Short description', nl: 'Korte omschrijving', de: 'Kurzbeschreibung' },
  'doc.users': { en: 'Users', nl: 'Gebruikers', de: 'Benutzer' },
}
