import type { WordRows } from './wordRows.ts'

/** Keys of doc, drawing. */
export const documentsWords: WordRows = {
  'doc.businessCaseCumulative': { en: 'Cumulative', nl: 'Cumulatief', de: 'Kumuliert' },
  'doc.businessCaseIrr': {
    en: 'Internal rate of return',
    nl: 'Interne rentevoet',
    de: 'Interner Zinsfuß',
  },
  'doc.businessCaseLine': { en: 'Line', nl: 'Post', de: 'Posten' },
  'doc.businessCaseNet': { en: 'Net', nl: 'Netto', de: 'Netto' },
  'doc.businessCaseNpv': {
    en: 'Net present value at {rate}',
    nl: 'Netto contante waarde bij {rate}',
    de: 'Kapitalwert bei {rate}',
  },
  'doc.businessCasePayback': {
    en: 'Payback in periods',
    nl: 'Terugverdientijd in perioden',
    de: 'Amortisation in Perioden',
  },
  'doc.businessCaseRatio': {
    en: 'Benefit-cost ratio',
    nl: 'Baten-kostenverhouding',
    de: 'Nutzen-Kosten-Verhältnis',
  },
  'doc.businessCaseRoi': {
    en: 'Return on investment',
    nl: 'Rendement op investering',
    de: 'Kapitalrendite',
  },
  'doc.businessCaseScore': {
    en: 'Weighted score: {total} of {max}, each criterion out of {scale}',
    nl: 'Gewogen score: {total} van {max}, elk criterium tot {scale}',
    de: 'Gewichtete Bewertung: {total} von {max}, je Kriterium bis {scale}',
  },
  'doc.businessCaseUnread': {
    en: 'Not counted: {cells}. Write amounts in full, such as 5000, each in the column of its period.',
    nl: 'Niet meegeteld: {cells}. Schrijf bedragen voluit, zoals 5000, elk in de kolom van zijn periode.',
    de: 'Nicht mitgezählt: {cells}. Schreiben Sie Beträge aus, etwa 5000, jeden in die Spalte seiner Periode.',
  },
  'doc.businessCaseUnreadable': {
    en: 'This business case cannot be counted. It needs a table with a line for each cost or benefit and a column for each period.',
    nl: 'Deze businesscase is niet door te rekenen. Er is een tabel nodig met een regel per kostenpost of opbrengst en een kolom per periode.',
    de: 'Dieser Business Case lässt sich nicht berechnen. Er braucht eine Tabelle mit einer Zeile je Kosten oder Nutzen und einer Spalte je Periode.',
  },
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
  'doc.refGone': {
    en: 'What this refers to is gone: {what}',
    nl: 'Waar dit naar verwijst, is er niet meer: {what}',
    de: 'Worauf dies verweist, gibt es nicht mehr: {what}',
  },
  // A description that begins with this label shows what stands beside it on cards, whatever the language.
  'doc.shortDescription': { en: 'Short description', nl: 'Korte omschrijving', de: 'Kurzbeschreibung' },
  'doc.users': { en: 'Users', nl: 'Gebruikers', de: 'Benutzer' },
}
