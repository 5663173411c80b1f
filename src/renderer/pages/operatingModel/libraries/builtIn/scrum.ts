/*
 * Describes the smallest of setups as plain data: a single unit type with three roles, which share
 * four responsibilities. The team's slots name the roles, and the duties of each role name the
 * responsibilities, both by entry id within this library. The team and its three roles also point,
 * through alike, to their counterparts in the safe library, which points back at each of them.
 * Those links are text of the form library:entry, so the two libraries do not import each other.
 */
import { inAll, type Library } from './library.ts'

/**
 * The one heading in this library: all four responsibilities use it, so they form a single group.
 * It equals the library's name in wording, but that name is a separate plain string, since Library
 * types name as a string and group as Texts; rewording one leaves the other as it was.
 */
const SCRUM = inAll('Scrum')

/**
 * With top set and within empty, the team stands on its own and has no parent type. Its slots add
 * up to 1 + 1 + 3 = 5 places at least and 1 + 1 + 9 = 11 at most. Each responsibility has one role
 * with raci A, though not one person: developer has A for plan-the-cycle and deliver-an-increment,
 * and its slot takes three to nine people. The alike pairs run both ways, for example scrum-master
 * here with team-coach in safe, so a changed pair needs an edit in both libraries.
 */
export const scrum: Library = {
  id: 'scrum',
  version: '1',
  name: 'Scrum',
  note: {
    en: 'One small team that answers for a product, with the three roles in it.',
    nl: 'Eén klein team dat verantwoordelijk is voor een product, met de drie rollen daarin.',
    de: 'Ein kleines Team, das für ein Produkt einsteht, mit den drei Rollen darin.',
  },
  unitTypes: [
    {
      entry: 'scrum-team',
      name: { en: 'Scrum Team', nl: 'Scrumteam', de: 'Scrum-Team' },
      purpose: {
        en: 'Works towards one product goal, and has all the skills that this takes.',
        nl: 'Werkt aan één productdoel en heeft alle vaardigheden die daarvoor nodig zijn.',
        de: 'Arbeitet auf ein Produktziel hin und hat alle Fähigkeiten, die es dafür braucht.',
      },
      top: true,
      within: [],
      alike: ['safe:agile-team'],
      slots: [
        { role: 'product-owner', min: 1, max: 1 },
        { role: 'scrum-master', min: 1, max: 1 },
        { role: 'developer', min: 3, max: 9 },
      ],
    },
  ],
  roles: [
    {
      entry: 'product-owner',
      name: inAll('Product Owner'),
      short: 'PO',
      purpose: {
        en: 'Makes the most of the product’s value, and says what comes first.',
        nl: 'Haalt de meeste waarde uit het product en zegt wat eerst komt.',
        de: 'Holt den größten Wert aus dem Produkt und sagt, was zuerst kommt.',
      },
      alike: ['safe:product-owner'],
      duties: [
        { responsibility: 'order-the-backlog', raci: 'A' },
        { responsibility: 'plan-the-cycle', raci: 'C' },
        { responsibility: 'deliver-an-increment', raci: 'I' },
        { responsibility: 'improve-the-way-of-working', raci: 'C' },
      ],
    },
    {
      entry: 'scrum-master',
      name: inAll('Scrum Master'),
      short: 'SM',
      purpose: {
        en: 'Makes the team effective, and clears away what holds it up.',
        nl: 'Zorgt dat het team goed werkt en ruimt op wat het tegenhoudt.',
        de: 'Sorgt dafür, dass das Team wirksam arbeitet, und räumt Hindernisse aus dem Weg.',
      },
      alike: ['safe:team-coach'],
      duties: [
        { responsibility: 'plan-the-cycle', raci: 'C' },
        { responsibility: 'improve-the-way-of-working', raci: 'A' },
      ],
    },
    {
      entry: 'developer',
      name: inAll('Developer'),
      short: 'Dev',
      purpose: {
        en: 'Makes a usable part of the product in every sprint.',
        nl: 'Maakt in elke sprint een bruikbaar deel van het product.',
        de: 'Erstellt in jedem Sprint einen nutzbaren Teil des Produkts.',
      },
      alike: ['safe:team-member'],
      duties: [
        { responsibility: 'order-the-backlog', raci: 'C' },
        { responsibility: 'plan-the-cycle', raci: 'A' },
        { responsibility: 'deliver-an-increment', raci: 'A' },
        { responsibility: 'improve-the-way-of-working', raci: 'R' },
      ],
    },
  ],
  responsibilities: [
    {
      entry: 'order-the-backlog',
      name: { en: 'Order the backlog', nl: 'De backlog ordenen', de: 'Das Backlog ordnen' },
      description: {
        en: 'The product backlog is in order, clear, and open to everybody.',
        nl: 'De productbacklog is geordend, duidelijk en voor iedereen te zien.',
        de: 'Das Product Backlog ist geordnet, verständlich und für alle einsehbar.',
      },
      group: SCRUM,
    },
    {
      entry: 'plan-the-cycle',
      name: { en: 'Plan the cycle', nl: 'De cyclus plannen', de: 'Den Zyklus planen' },
      description: {
        en: 'Each sprint has a goal, and a plan of how to reach it.',
        nl: 'Elke sprint heeft een doel en een plan om het te halen.',
        de: 'Jeder Sprint hat ein Ziel und einen Plan, wie es erreicht wird.',
      },
      group: SCRUM,
    },
    {
      entry: 'deliver-an-increment',
      name: {
        en: 'Deliver a usable increment',
        nl: 'Een bruikbaar increment opleveren',
        de: 'Ein nutzbares Inkrement liefern',
      },
      description: {
        en: 'What a sprint adds to the product meets the definition of done.',
        nl: 'Wat een sprint aan het product toevoegt, voldoet aan de definition of done.',
        de: 'Was ein Sprint dem Produkt hinzufügt, erfüllt die Definition of Done.',
      },
      group: SCRUM,
    },
    {
      entry: 'improve-the-way-of-working',
      name: {
        en: 'Improve the way of working',
        nl: 'De manier van werken verbeteren',
        de: 'Die Arbeitsweise verbessern',
      },
      description: {
        en: 'After each sprint the team says what it will do better, and does it.',
        nl: 'Na elke sprint zegt het team wat het beter gaat doen, en doet dat ook.',
        de: 'Nach jedem Sprint sagt das Team, was es besser machen will, und setzt es um.',
      },
      group: SCRUM,
    },
  ],
}
