/*
 * Describes, as one constant of plain data, a way of working with three levels of units: a
 * portfolio, trains within it, and teams within trains. The parts hang together by entry id: the
 * slots of a unit type name roles, the duties of a role name responsibilities, and each
 * responsibility carries the texts of the heading it is grouped under. Apart from the calls to
 * inAll, which run once when the module loads, nothing is computed. The group constants must stay
 * above the library, because its literal reads them while it is being built. Links to other
 * libraries are text in alike, so none of them is imported.
 */
import { inAll, type Library } from './library.ts'

/**
 * Used in three places: as the name of the portfolio unit type, and as the group of
 * set-the-direction and approve-an-epic. A change of wording here therefore changes the unit's
 * name and the heading together; to reword just one of them, give it texts of its own. The word is
 * the same in English, Dutch and German, so inAll fills the three from one string. The three
 * places hold the same object, and Readonly protects it at compile time only: code that casts the
 * type away and writes to it would change them all.
 */
const PORTFOLIO = inAll('Portfolio')
/**
 * Written out per language, because this short word is translated, whereas the full name of the
 * unit type, Agile Release Train, stays English through inAll. It groups plan-the-interval,
 * order-the-train-backlog and keep-the-runway, the work that the teams of one train share. Texts
 * asks for a string for each Language, so a language added there makes this constant fail to
 * compile at the places where it is used as a group, until it has that text too. Constants made
 * with inAll need no edit of their own then, just the one in inAll.
 */
const TRAIN = { en: 'Train', nl: 'Trein', de: 'Zug' }
/**
 * The group of deliver-the-iteration, the one responsibility here that a single team carries by
 * itself, not a train or the portfolio. A further responsibility at team level should take this
 * constant too and not repeat the word, so that the headings cannot come to differ in one of the
 * languages. If a translation of the word is ever wanted, replace the call with an object that has
 * en, nl and de, as for the train.
 */
const TEAM = inAll('Team')

/**
 * Each responsibility has exactly one role with raci A, accountable; keep that when duties move.
 * For plan-the-interval, release-train-engineer has A, product-management and product-owner have
 * R, and business-owner, system-architect and team-coach have C. A slot without max sets no upper
 * bound: a train needs at least 1 + 1 + 1 + 1 = 4 places filled and may have more business owners,
 * while a team runs from 1 + 1 + 3 = 5 to 1 + 1 + 9 = 11. The type declares within and alike as
 * plain strings, so a misspelt id there still compiles; check both ends by hand when adding one.
 */
export const safe: Library = {
  id: 'safe',
  version: '1',
  name: 'SAFe',
  note: {
    en: 'Agile teams that plan and deliver together in trains, steered by one portfolio.',
    nl: 'Agile teams die samen in treinen plannen en opleveren, gestuurd vanuit één portfolio.',
    de: 'Agile Teams, die in Zügen gemeinsam planen und liefern, gesteuert von einem Portfolio.',
  },
  unitTypes: [
    {
      entry: 'portfolio',
      name: PORTFOLIO,
      purpose: {
        en: 'Turns the strategy into budgets for the value streams.',
        nl: 'Vertaalt de strategie naar budgetten voor de waardestromen.',
        de: 'Übersetzt die Strategie in Budgets für die Wertströme.',
      },
      top: true,
      within: [],
      slots: [
        { role: 'business-owner', min: 1 },
        { role: 'enterprise-architect', min: 0, max: 1 },
        { role: 'epic-owner', min: 0 },
      ],
    },
    {
      entry: 'agile-release-train',
      name: inAll('Agile Release Train'),
      purpose: {
        en: 'A lasting team of agile teams that plans, commits and delivers together.',
        nl: 'Een blijvend team van agile teams dat samen plant, toezegt en oplevert.',
        de: 'Ein dauerhaftes Team aus agilen Teams, das gemeinsam plant, zusagt und liefert.',
      },
      top: true,
      within: ['portfolio'],
      spans: true,
      slots: [
        { role: 'release-train-engineer', min: 1, max: 1 },
        { role: 'product-management', min: 1, max: 1 },
        { role: 'system-architect', min: 1, max: 1 },
        { role: 'business-owner', min: 1 },
      ],
    },
    {
      entry: 'agile-team',
      name: inAll('Agile Team'),
      purpose: {
        en: 'Defines, builds, tests and releases value in short iterations.',
        nl: 'Bepaalt, bouwt, test en levert waarde in korte iteraties.',
        de: 'Bestimmt, baut, testet und liefert Wert in kurzen Iterationen.',
      },
      within: ['agile-release-train'],
      alike: ['scrum:scrum-team'],
      slots: [
        { role: 'product-owner', min: 1, max: 1 },
        { role: 'team-coach', min: 1, max: 1 },
        { role: 'team-member', min: 3, max: 9 },
      ],
    },
  ],
  roles: [
    {
      entry: 'business-owner',
      name: inAll('Business Owner'),
      short: 'BO',
      purpose: {
        en: 'Answers for what the money spent on a train brings in.',
        nl: 'Staat in voor wat het geld voor een trein oplevert.',
        de: 'Steht dafür ein, was das Geld für einen Zug einbringt.',
      },
      duties: [
        { responsibility: 'set-the-direction', raci: 'A' },
        { responsibility: 'approve-an-epic', raci: 'A' },
        { responsibility: 'plan-the-interval', raci: 'C' },
      ],
    },
    {
      entry: 'enterprise-architect',
      name: inAll('Enterprise Architect'),
      short: 'EA',
      purpose: {
        en: 'Keeps the technology of all trains in line with the strategy.',
        nl: 'Houdt de technologie van alle treinen in lijn met de strategie.',
        de: 'Hält die Technologie aller Züge im Einklang mit der Strategie.',
      },
      duties: [
        { responsibility: 'set-the-direction', raci: 'C' },
        { responsibility: 'approve-an-epic', raci: 'C' },
        { responsibility: 'keep-the-runway', raci: 'C' },
      ],
    },
    {
      entry: 'epic-owner',
      name: inAll('Epic Owner'),
      short: 'EO',
      purpose: {
        en: 'Guides an epic from the first idea through its business case to the trains.',
        nl: 'Begeleidt een epic van het eerste idee via de businesscase naar de treinen.',
        de: 'Begleitet ein Epic von der ersten Idee über den Business Case bis in die Züge.',
      },
      duties: [
        { responsibility: 'approve-an-epic', raci: 'R' },
        { responsibility: 'set-the-direction', raci: 'I' },
      ],
    },
    {
      entry: 'release-train-engineer',
      name: inAll('Release Train Engineer'),
      short: 'RTE',
      purpose: {
        en: 'Coaches the train, leads its events and helps it to deliver.',
        nl: 'Coacht de trein, leidt de bijeenkomsten en helpt bij het opleveren.',
        de: 'Coacht den Zug, leitet seine Treffen und hilft ihm zu liefern.',
      },
      duties: [
        { responsibility: 'plan-the-interval', raci: 'A' },
        { responsibility: 'deliver-the-iteration', raci: 'I' },
      ],
    },
    {
      entry: 'product-management',
      name: inAll('Product Management'),
      short: 'PM',
      purpose: {
        en: 'Knows what customers need, and defines what the train builds for them.',
        nl: 'Weet wat klanten nodig hebben en bepaalt wat de trein voor hen bouwt.',
        de: 'Weiß, was Kunden brauchen, und legt fest, was der Zug für sie baut.',
      },
      alike: ['it4it:product-manager'],
      duties: [
        { responsibility: 'order-the-train-backlog', raci: 'A' },
        { responsibility: 'plan-the-interval', raci: 'R' },
        { responsibility: 'set-the-direction', raci: 'C' },
      ],
    },
    {
      entry: 'system-architect',
      name: inAll('System Architect'),
      short: 'SA',
      purpose: {
        en: 'Gives the teams of a train one shared architecture to build on.',
        nl: 'Geeft de teams van een trein één gedeelde architectuur om op te bouwen.',
        de: 'Gibt den Teams eines Zugs eine gemeinsame Architektur, auf der sie aufbauen.',
      },
      duties: [
        { responsibility: 'keep-the-runway', raci: 'A' },
        { responsibility: 'order-the-train-backlog', raci: 'C' },
        { responsibility: 'plan-the-interval', raci: 'C' },
      ],
    },
    {
      entry: 'product-owner',
      name: inAll('Product Owner'),
      short: 'PO',
      purpose: {
        en: 'Says what the team does first, and accepts what it has done.',
        nl: 'Zegt wat het team eerst doet en accepteert wat af is.',
        de: 'Sagt, was das Team zuerst macht, und nimmt ab, was fertig ist.',
      },
      alike: ['scrum:product-owner'],
      duties: [
        { responsibility: 'deliver-the-iteration', raci: 'A' },
        { responsibility: 'order-the-train-backlog', raci: 'C' },
        { responsibility: 'plan-the-interval', raci: 'R' },
      ],
    },
    {
      entry: 'team-coach',
      name: inAll('Scrum Master/Team Coach'),
      short: 'TC',
      purpose: {
        en: 'Coaches the team, and clears away what holds up its flow.',
        nl: 'Coacht het team en ruimt op wat de doorstroming tegenhoudt.',
        de: 'Coacht das Team und räumt aus dem Weg, was den Fluss aufhält.',
      },
      alike: ['scrum:scrum-master'],
      duties: [
        { responsibility: 'deliver-the-iteration', raci: 'C' },
        { responsibility: 'plan-the-interval', raci: 'C' },
      ],
    },
    {
      entry: 'team-member',
      name: { en: 'Agile Team member', nl: 'Lid van een Agile Team', de: 'Mitglied eines Agile Teams' },
      short: 'TM',
      purpose: {
        en: 'Builds and tests what the team delivers, with built-in quality.',
        nl: 'Bouwt en test wat het team oplevert, met ingebouwde kwaliteit.',
        de: 'Baut und testet, was das Team liefert, mit eingebauter Qualität.',
      },
      alike: ['scrum:developer'],
      duties: [
        { responsibility: 'deliver-the-iteration', raci: 'R' },
        { responsibility: 'keep-the-runway', raci: 'R' },
      ],
    },
  ],
  responsibilities: [
    {
      entry: 'set-the-direction',
      name: {
        en: 'Set the portfolio’s direction and budgets',
        nl: 'Richting en budgetten van het portfolio bepalen',
        de: 'Richtung und Budgets des Portfolios festlegen',
      },
      description: {
        en: 'Strategic themes and budgets say what the value streams work towards.',
        nl: 'Strategische thema’s en budgetten zeggen waar de waardestromen naartoe werken.',
        de: 'Strategische Themen und Budgets sagen, worauf die Wertströme hinarbeiten.',
      },
      group: PORTFOLIO,
    },
    {
      entry: 'approve-an-epic',
      name: { en: 'Approve an epic', nl: 'Een epic goedkeuren', de: 'Ein Epic genehmigen' },
      description: {
        en: 'A large piece of work starts only once its lean business case holds.',
        nl: 'Een groot stuk werk begint pas als de lean businesscase klopt.',
        de: 'Ein großes Vorhaben beginnt erst, wenn sein Lean Business Case trägt.',
      },
      group: PORTFOLIO,
    },
    {
      entry: 'plan-the-interval',
      name: {
        en: 'Plan the next planning interval',
        nl: 'Het volgende planning interval plannen',
        de: 'Das nächste Planning Interval planen',
      },
      description: {
        en: 'All teams of the train agree on the goals of the next weeks, and on who needs whom.',
        nl: 'Alle teams van de trein spreken de doelen van de komende weken af, en wie wie nodig heeft.',
        de: 'Alle Teams des Zugs einigen sich auf die Ziele der nächsten Wochen und darauf, wer wen braucht.',
      },
      group: TRAIN,
    },
    {
      entry: 'order-the-train-backlog',
      name: {
        en: 'Order the train’s backlog',
        nl: 'De backlog van de trein ordenen',
        de: 'Das Backlog des Zugs ordnen',
      },
      description: {
        en: 'The features that bring the most for their effort come first.',
        nl: 'De features die voor hun moeite het meeste opleveren, komen eerst.',
        de: 'Die Features, die für ihren Aufwand am meisten bringen, kommen zuerst.',
      },
      group: TRAIN,
    },
    {
      entry: 'keep-the-runway',
      name: {
        en: 'Keep the architecture ahead of the work',
        nl: 'De architectuur voor het werk uit houden',
        de: 'Die Architektur der Arbeit voraushalten',
      },
      description: {
        en: 'What the next features build on is there before they start.',
        nl: 'Waar de volgende features op bouwen, staat er voordat ze beginnen.',
        de: 'Worauf die nächsten Features aufbauen, steht, bevor sie beginnen.',
      },
      group: TRAIN,
    },
    {
      entry: 'deliver-the-iteration',
      name: {
        en: 'Deliver the team’s iteration',
        nl: 'De iteratie van het team opleveren',
        de: 'Die Iteration des Teams liefern',
      },
      description: {
        en: 'The team reaches the goals that it set for the iteration.',
        nl: 'Het team haalt de doelen die het voor de iteratie stelde.',
        de: 'Das Team erreicht die Ziele, die es sich für die Iteration gesetzt hat.',
      },
      group: TEAM,
    },
  ],
}
