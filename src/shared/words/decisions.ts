import type { WordRows } from './wordRows.ts'

/** Keys of adr, blockDecision. */
export const decisionsWords: WordRows = {
  'adr.groupEnded': { en: 'Ended', nl: 'Beëindigd', de: 'Beendet' },
  'adr.groupInForce': { en: 'In force', nl: 'Van kracht', de: 'In Kraft' },
  'adr.groupOpen': { en: 'Open', nl: 'Open', de: 'Offen' },
  'adr.mermaidFailed': {
    en: 'This diagram cannot be drawn.',
    nl: 'Dit diagram is niet te tekenen.',
    de: 'Dieses Diagramm lässt sich nicht zeichnen.',
  },
  'adr.statusAccepted': { en: 'Accepted', nl: 'Geaccepteerd', de: 'Angenommen' },
  'adr.statusProposed': { en: 'Proposed', nl: 'Voorgesteld', de: 'Vorgeschlagen' },
  'adr.statusRejected': { en: 'Rejected', nl: 'Afgewezen', de: 'Abgelehnt' },
  'adr.statusReviewing': { en: 'Under review', nl: 'In beoordeling', de: 'In Prüfung' },
  'adr.statusSuperseded': { en: 'Superseded', nl: 'Vervangen', de: 'Ersetzt' },
  'adr.tplBad': { en: 'Bad, because …', nl: 'Slecht, want …', de: 'Schlecht, weil …' },
  'adr.tplChosen': {
    en: 'Chosen option: …, because …',
    nl: 'Gekozen optie: …, omdat …',
    de: 'Gewählte Option: …, weil …',
  },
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
  'adr.tplOption': { en: 'Option {n}', nl: 'Optie {n}', de: 'Option {n}' },
  'adr.tplOptions': { en: 'Considered options', nl: 'Overwogen opties', de: 'Betrachtete Optionen' },
  'adr.tplOutcome': { en: 'Decision outcome', nl: 'Besluit', de: 'Entscheidung' },
  'adr.tplProsCons': {
    en: 'Pros and cons of the options',
    nl: 'Voor- en nadelen van de opties',
    de: 'Vor- und Nachteile der Optionen',
  },
  'blockDecision.context': {
    en: '{scope} needs a solution for {block}. The options were compared by what {scope} needs.',
    nl: '{scope} heeft een oplossing nodig voor {block}. De opties zijn vergeleken op wat {scope} nodig heeft.',
    de: '{scope} braucht eine Lösung für {block}. Die Optionen wurden daran gemessen, was {scope} braucht.',
  },
  'blockDecision.driver': {
    en: '{capability} (needed: {level} of 4)',
    nl: '{capability} (nodig: {level} van 4)',
    de: '{capability} (Bedarf: {level} von 4)',
  },
  'blockDecision.failsMust': { en: 'fails a must', nl: 'mist een must', de: 'verfehlt ein Muss' },
  'blockDecision.outcome': {
    en: 'Chosen option: “{name}”. Its fit here: {fit}.',
    nl: 'Gekozen optie: “{name}”. Hoe goed die hier past: {fit}.',
    de: 'Gewählte Option: „{name}“. Passung hier: {fit}.',
  },
  'blockDecision.title': {
    en: '{name} for {block} in {scope}',
    nl: '{name} voor {block} in {scope}',
    de: '{name} für {block} in {scope}',
  },
}
