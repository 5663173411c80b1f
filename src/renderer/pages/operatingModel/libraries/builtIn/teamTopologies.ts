/*
 * Describes four kinds of teams that stand side by side, and the ways in which they work with each
 * other, as one constant of plain data. None of the unit types contains another: each is marked
 * top and has an empty within, so the relations between teams show in the duties instead. Slots
 * name roles and duties name responsibilities by entry id, and a responsibility such as
 * collaborate-for-a-time has duties in roles from several kinds of teams. That is how the
 * interactions are modelled, as responsibilities and not as links between units. The two group
 * constants split the work done inside a team from the work between teams.
 */
import { inAll, type Library } from './library.ts'

/**
 * The group of steer-the-stream, deliver-the-stream, shape-the-platform and
 * look-after-the-subsystem, the lasting work of a team on what it owns. The roles with raci A for
 * these four sit in the stream-aligned, platform and complicated-subsystem teams. The enabling
 * team has no duty in this group: its one role, enabling-specialist, has a single duty, and that
 * belongs to the other group. The heading is a phrase that reads differently in each language, so
 * it is written out and does not go through inAll, which would put the English words in all three.
 */
const FLOW = { en: 'Flow of change', nl: 'Stroom van verandering', de: 'Fluss der Veränderung' }
/**
 * The group of the three ways of working together: collaborate-for-a-time, provide-as-a-service
 * and facilitate-a-team. Their names open with the same English term in every language,
 * Collaboration, X-as-a-Service or Facilitating, and only the words after the colon are
 * translated; keep that pattern, so that a reader recognises the term whatever the language. The
 * accountable role comes from a different kind of team each time: stream-team-member,
 * platform-product-manager and enabling-specialist. For the first two, platform-engineer and
 * subsystem-specialist both have R, so a new role in either of those teams probably needs duties
 * here as well as in the other group.
 */
const INTERACTION = { en: 'Between teams', nl: 'Tussen teams', de: 'Zwischen Teams' }

/**
 * The slots of each unit type add up to the same range, five to nine places: 1 + 4 = 5 to 1 + 8 =
 * 9 for the stream-aligned and platform teams, and a single slot of 5 to 9 for the other two. A
 * slot added to one type needs its neighbour's min and max lowered to keep that range. Each
 * responsibility has exactly one role with raci A. The entry product-owner also exists in scrum
 * and safe, so outside this library it is only unique with its prefix. The alike lists here name a
 * counterpart in both of those libraries.
 */
export const teamTopologies: Library = {
  id: 'team-topologies',
  version: '1',
  name: 'Team Topologies',
  note: {
    en: 'Four types of teams that keep work flowing, and three ways in which they work with each other.',
    nl: 'Vier soorten teams die het werk laten stromen, en drie manieren waarop ze met elkaar werken.',
    de: 'Vier Arten von Teams, die die Arbeit im Fluss halten, und drei Weisen, wie sie miteinander arbeiten.',
  },
  unitTypes: [
    {
      entry: 'stream-aligned-team',
      name: inAll('Stream-aligned Team'),
      purpose: {
        en: 'Owns one stream of work from the first idea to what runs for its users.',
        nl: 'Is eigenaar van één stroom werk, van het eerste idee tot wat er voor gebruikers draait.',
        de: 'Verantwortet einen Strom von Arbeit, von der ersten Idee bis zu dem, was für seine Nutzer läuft.',
      },
      top: true,
      within: [],
      alike: ['scrum:scrum-team', 'safe:agile-team'],
      slots: [
        { role: 'product-owner', min: 1, max: 1 },
        { role: 'stream-team-member', min: 4, max: 8 },
      ],
    },
    {
      entry: 'platform-team',
      name: { en: 'Platform Team', nl: 'Platformteam', de: 'Plattform-Team' },
      purpose: {
        en: 'Offers services that other teams use by themselves, so that they have less to carry.',
        nl: 'Biedt diensten die andere teams zelf gebruiken, zodat die minder hoeven te dragen.',
        de: 'Bietet Dienste, die andere Teams selbst nutzen, damit sie weniger zu tragen haben.',
      },
      top: true,
      within: [],
      spans: true,
      slots: [
        { role: 'platform-product-manager', min: 1, max: 1 },
        { role: 'platform-engineer', min: 4, max: 8 },
      ],
    },
    {
      entry: 'enabling-team',
      name: inAll('Enabling Team'),
      purpose: {
        en: 'Helps other teams over a gap in their skills, and then moves on.',
        nl: 'Helpt andere teams over een gat in hun kennis heen en gaat dan verder.',
        de: 'Hilft anderen Teams über eine Lücke in ihrem Können hinweg und zieht dann weiter.',
      },
      top: true,
      within: [],
      spans: true,
      slots: [{ role: 'enabling-specialist', min: 5, max: 9 }],
    },
    {
      entry: 'complicated-subsystem-team',
      name: inAll('Complicated-subsystem Team'),
      purpose: {
        en: 'Looks after a part of a system that takes rare expert knowledge.',
        nl: 'Zorgt voor een deel van een systeem dat zeldzame vakkennis vraagt.',
        de: 'Kümmert sich um einen Teil eines Systems, der seltenes Fachwissen verlangt.',
      },
      top: true,
      within: [],
      slots: [{ role: 'subsystem-specialist', min: 5, max: 9 }],
    },
  ],
  roles: [
    {
      entry: 'product-owner',
      name: inAll('Product Owner'),
      short: 'PO',
      purpose: {
        en: 'Says what the stream delivers first.',
        nl: 'Zegt wat de stroom het eerst oplevert.',
        de: 'Sagt, was der Strom zuerst liefert.',
      },
      alike: ['scrum:product-owner', 'safe:product-owner'],
      duties: [
        { responsibility: 'steer-the-stream', raci: 'A' },
        { responsibility: 'deliver-the-stream', raci: 'C' },
        { responsibility: 'shape-the-platform', raci: 'I' },
        { responsibility: 'collaborate-for-a-time', raci: 'I' },
        { responsibility: 'facilitate-a-team', raci: 'I' },
      ],
    },
    {
      entry: 'stream-team-member',
      name: {
        en: 'Stream Team Member',
        nl: 'Lid van een stream-aligned team',
        de: 'Mitglied eines Stream-aligned Teams',
      },
      short: 'STM',
      purpose: {
        en: 'Builds and runs what the stream delivers.',
        nl: 'Bouwt en beheert wat de stroom oplevert.',
        de: 'Baut und betreibt, was der Strom liefert.',
      },
      alike: ['scrum:developer', 'safe:team-member'],
      duties: [
        { responsibility: 'steer-the-stream', raci: 'C' },
        { responsibility: 'deliver-the-stream', raci: 'A' },
        { responsibility: 'shape-the-platform', raci: 'C' },
        { responsibility: 'look-after-the-subsystem', raci: 'C' },
        { responsibility: 'collaborate-for-a-time', raci: 'A' },
        { responsibility: 'provide-as-a-service', raci: 'C' },
        { responsibility: 'facilitate-a-team', raci: 'C' },
      ],
    },
    {
      entry: 'platform-product-manager',
      name: inAll('Platform Product Manager'),
      short: 'PPM',
      purpose: {
        en: 'Leads the platform as a product whose customers are the other teams.',
        nl: 'Leidt het platform als een product met de andere teams als klant.',
        de: 'Führt die Plattform als Produkt, dessen Kunden die anderen Teams sind.',
      },
      duties: [
        { responsibility: 'steer-the-stream', raci: 'I' },
        { responsibility: 'shape-the-platform', raci: 'A' },
        { responsibility: 'provide-as-a-service', raci: 'A' },
      ],
    },
    {
      entry: 'platform-engineer',
      name: inAll('Platform Engineer'),
      short: 'PE',
      purpose: {
        en: 'Builds and runs the services of the platform.',
        nl: 'Bouwt en beheert de diensten van het platform.',
        de: 'Baut und betreibt die Dienste der Plattform.',
      },
      duties: [
        { responsibility: 'shape-the-platform', raci: 'R' },
        { responsibility: 'collaborate-for-a-time', raci: 'R' },
        { responsibility: 'provide-as-a-service', raci: 'R' },
      ],
    },
    {
      entry: 'enabling-specialist',
      name: inAll('Enabling Specialist'),
      short: 'ES',
      purpose: {
        en: 'Knows a field well, and teaches it to the teams that need it.',
        nl: 'Kent een vakgebied goed en leert het aan teams die het nodig hebben.',
        de: 'Kennt ein Fachgebiet gut und bringt es den Teams bei, die es brauchen.',
      },
      duties: [{ responsibility: 'facilitate-a-team', raci: 'A' }],
    },
    {
      entry: 'subsystem-specialist',
      name: inAll('Subsystem Specialist'),
      short: 'SS',
      purpose: {
        en: 'Has the rare knowledge that the subsystem takes.',
        nl: 'Heeft de zeldzame kennis die het subsysteem vraagt.',
        de: 'Hat das seltene Wissen, das das Subsystem verlangt.',
      },
      duties: [
        { responsibility: 'look-after-the-subsystem', raci: 'A' },
        { responsibility: 'collaborate-for-a-time', raci: 'R' },
        { responsibility: 'provide-as-a-service', raci: 'R' },
      ],
    },
  ],
  responsibilities: [
    {
      entry: 'steer-the-stream',
      name: {
        en: 'Decide what the stream delivers next',
        nl: 'Bepalen wat de stroom hierna oplevert',
        de: 'Entscheiden, was der Strom als Nächstes liefert',
      },
      description: {
        en: 'The next piece of work is the one that brings its users the most.',
        nl: 'Het volgende stuk werk is wat gebruikers het meeste brengt.',
        de: 'Das nächste Stück Arbeit ist das, was den Nutzern am meisten bringt.',
      },
      group: FLOW,
    },
    {
      entry: 'deliver-the-stream',
      name: {
        en: 'Build and run what the stream delivers',
        nl: 'Bouwen en beheren wat de stroom oplevert',
        de: 'Bauen und betreiben, was der Strom liefert',
      },
      description: {
        en: 'The team changes and runs its software without handing work over.',
        nl: 'Het team wijzigt en beheert zijn software zonder werk over te dragen.',
        de: 'Das Team ändert und betreibt seine Software, ohne Arbeit zu übergeben.',
      },
      group: FLOW,
    },
    {
      entry: 'shape-the-platform',
      name: {
        en: 'Shape the platform for its users',
        nl: 'Het platform vormen naar zijn gebruikers',
        de: 'Die Plattform auf ihre Nutzer zuschneiden',
      },
      description: {
        en: 'The platform is as small as it can be, and takes load off the teams that use it.',
        nl: 'Het platform is zo klein als het kan en haalt last weg bij de teams die het gebruiken.',
        de: 'Die Plattform ist so klein wie möglich und entlastet die Teams, die sie nutzen.',
      },
      group: FLOW,
    },
    {
      entry: 'look-after-the-subsystem',
      name: {
        en: 'Look after the complicated subsystem',
        nl: 'Voor het complexe subsysteem zorgen',
        de: 'Das komplizierte Subsystem pflegen',
      },
      description: {
        en: 'Other teams use the subsystem without having to know its inside.',
        nl: 'Andere teams gebruiken het subsysteem zonder de binnenkant te hoeven kennen.',
        de: 'Andere Teams nutzen das Subsystem, ohne sein Inneres kennen zu müssen.',
      },
      group: FLOW,
    },
    {
      entry: 'collaborate-for-a-time',
      name: {
        en: 'Collaboration: explore something new together',
        nl: 'Collaboration: samen iets nieuws verkennen',
        de: 'Collaboration: gemeinsam Neues erkunden',
      },
      description: {
        en: 'Two teams work closely for a limited time, until they know where the line between them runs.',
        nl: 'Twee teams werken een beperkte tijd nauw samen, tot ze weten waar de grens tussen hen loopt.',
        de: 'Zwei Teams arbeiten eine begrenzte Zeit eng zusammen, bis sie wissen, wo die Grenze zwischen ihnen verläuft.',
      },
      group: INTERACTION,
    },
    {
      entry: 'provide-as-a-service',
      name: {
        en: 'X-as-a-Service: provide what others use by themselves',
        nl: 'X-as-a-Service: bieden wat anderen zelf gebruiken',
        de: 'X-as-a-Service: bereitstellen, was andere selbst nutzen',
      },
      description: {
        en: 'A service is documented and reliable, so that using it takes no meeting.',
        nl: 'Een dienst is beschreven en betrouwbaar, zodat het gebruik geen overleg vraagt.',
        de: 'Ein Dienst ist beschrieben und verlässlich, sodass seine Nutzung keine Absprache braucht.',
      },
      group: INTERACTION,
    },
    {
      entry: 'facilitate-a-team',
      name: {
        en: 'Facilitating: help another team to learn',
        nl: 'Facilitating: een ander team helpen leren',
        de: 'Facilitating: einem anderen Team beim Lernen helfen',
      },
      description: {
        en: 'After some weeks the team can do by itself what it could not do before.',
        nl: 'Na enkele weken kan het team zelf wat het eerder niet kon.',
        de: 'Nach einigen Wochen kann das Team selbst, was es vorher nicht konnte.',
      },
      group: INTERACTION,
    },
  ],
}
