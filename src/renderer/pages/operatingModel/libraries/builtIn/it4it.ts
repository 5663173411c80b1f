/*
 * Holds a built-in library as plain data: eight roles and fifteen responsibilities, with no unit
 * types. Roles refer to responsibilities by entry and give each a RACI letter, and
 * responsibilities are sorted into seven groups by the constants at the top. The library dialog
 * draws this data and offers it for ticking, and bringInEntries copies the texts of one language
 * into records of the model. Nothing is computed here, so the cross-references hold only as long
 * as the entries are spelled alike on both sides.
 */
import { inAll, type Library } from './library.ts'

/**
 * Groups weigh-the-demand and decide-on-investments. The Portfolio Manager has the A in both, and
 * the Enterprise Architect a C in both. The Product Manager has the R in the first but a C in the
 * second, where no role has an R. If one own role is used for both the Portfolio Manager and the
 * Product Manager, and weigh-the-demand is new, lettersOnto sees A and R and gives that role an A
 * with alsoResponsible; in decide-on-investments A and C give a plain A.
 */
const EVALUATE = inAll('Evaluate')
/**
 * Groups order-the-product-backlog and set-the-architecture, where the A lies with different
 * roles: the Product Manager for the backlog and the Enterprise Architect for the architecture.
 * The letters of one responsibility are spread over the duty lists of several roles. For the
 * architecture these are A for the Enterprise Architect, C for the Product Manager, R for the
 * Developer and C for the Operations Engineer, so whoever moves a letter has to read all four
 * lists together.
 */
const EXPLORE = inAll('Explore')
const INTEGRATE = inAll('Integrate')
/**
 * Groups approve-the-change and deploy-the-release, both with the A at the Release Manager.
 * Deploying has two Rs, from the Developer and the Operations Engineer: an R may be shared, while
 * the A is held by one role. An own role used for those two still gets a single part in each new
 * responsibility, an R for deploying and a C for approving, because lettersOnto folds equal
 * letters into one.
 */
const DEPLOY = inAll('Deploy')
const RELEASE = inAll('Release')
const CONSUME = inAll('Consume')
const OPERATE = inAll('Operate')

/**
 * Each responsibility has exactly one A across the roles, which a change to the duties should
 * keep. The id, the entries and the version are stored as the origin of records made from here, so
 * a renamed entry leaves older records pointing at a key that is gone. A duty with an entry that
 * no responsibility has would show its letter without a name, and addRole would drop it when no
 * record stands for it. With no unit types, the dialog draws no lanes and offers the roles as
 * loose ones.
 */
export const it4it: Library = {
  id: 'it4it',
  version: '1',
  name: 'IT4IT',
  note: {
    en: 'The work on a digital product along its seven value streams, with the roles that have a part in it.',
    nl: 'Het werk aan een digitaal product langs zijn zeven waardestromen, met de rollen die er een deel in hebben.',
    de: 'Die Arbeit an einem digitalen Produkt entlang seiner sieben Wertströme, mit den Rollen, die einen Teil daran haben.',
  },
  unitTypes: [],
  roles: [
    {
      entry: 'portfolio-manager',
      name: inAll('Portfolio Manager'),
      short: 'PfM',
      purpose: {
        en: 'Puts money and people where the strategy needs them.',
        nl: 'Zet geld en mensen in waar de strategie ze nodig heeft.',
        de: 'Setzt Geld und Menschen dort ein, wo die Strategie sie braucht.',
      },
      duties: [
        { responsibility: 'weigh-the-demand', raci: 'A' },
        { responsibility: 'decide-on-investments', raci: 'A' },
        { responsibility: 'order-the-product-backlog', raci: 'I' },
      ],
    },
    {
      entry: 'enterprise-architect',
      name: inAll('Enterprise Architect'),
      short: 'EA',
      purpose: {
        en: 'Keeps the digital products fitting together.',
        nl: 'Zorgt dat de digitale producten bij elkaar blijven passen.',
        de: 'Sorgt dafür, dass die digitalen Produkte zusammenpassen.',
      },
      alike: ['safe:enterprise-architect'],
      duties: [
        { responsibility: 'weigh-the-demand', raci: 'C' },
        { responsibility: 'decide-on-investments', raci: 'C' },
        { responsibility: 'set-the-architecture', raci: 'A' },
        { responsibility: 'build-the-release', raci: 'C' },
      ],
    },
    {
      entry: 'product-manager',
      name: inAll('Product Manager'),
      short: 'PM',
      purpose: {
        en: 'Answers for a digital product through its whole life.',
        nl: 'Staat in voor een digitaal product gedurende zijn hele leven.',
        de: 'Steht für ein digitales Produkt ein, sein ganzes Leben lang.',
      },
      alike: ['safe:product-management', 'scrum:product-owner'],
      duties: [
        { responsibility: 'weigh-the-demand', raci: 'R' },
        { responsibility: 'decide-on-investments', raci: 'C' },
        { responsibility: 'order-the-product-backlog', raci: 'A' },
        { responsibility: 'set-the-architecture', raci: 'C' },
        { responsibility: 'build-the-release', raci: 'I' },
        { responsibility: 'test-the-release', raci: 'C' },
        { responsibility: 'approve-the-change', raci: 'I' },
        { responsibility: 'publish-the-offer', raci: 'A' },
        { responsibility: 'agree-on-service-levels', raci: 'C' },
        { responsibility: 'help-a-consumer', raci: 'I' },
        { responsibility: 'resolve-an-incident', raci: 'I' },
        { responsibility: 'remove-a-cause', raci: 'C' },
      ],
    },
    {
      entry: 'developer',
      name: inAll('Developer'),
      short: 'Dev',
      purpose: {
        en: 'Builds and tests the releases of a product.',
        nl: 'Bouwt en test de releases van een product.',
        de: 'Baut und testet die Releases eines Produkts.',
      },
      alike: ['scrum:developer', 'safe:team-member'],
      duties: [
        { responsibility: 'order-the-product-backlog', raci: 'C' },
        { responsibility: 'set-the-architecture', raci: 'R' },
        { responsibility: 'build-the-release', raci: 'A' },
        { responsibility: 'test-the-release', raci: 'A' },
        { responsibility: 'approve-the-change', raci: 'C' },
        { responsibility: 'deploy-the-release', raci: 'R' },
        { responsibility: 'resolve-an-incident', raci: 'C' },
        { responsibility: 'remove-a-cause', raci: 'R' },
      ],
    },
    {
      entry: 'release-manager',
      name: inAll('Release Manager'),
      short: 'RM',
      purpose: {
        en: 'Brings a release into use without harm to what runs.',
        nl: 'Brengt een release in gebruik zonder schade aan wat draait.',
        de: 'Bringt ein Release in Betrieb, ohne dem zu schaden, was läuft.',
      },
      duties: [
        { responsibility: 'test-the-release', raci: 'I' },
        { responsibility: 'approve-the-change', raci: 'A' },
        { responsibility: 'deploy-the-release', raci: 'A' },
      ],
    },
    {
      entry: 'service-manager',
      name: inAll('Service Manager'),
      short: 'SvM',
      purpose: {
        en: 'Sees to it that consumers get what was offered to them.',
        nl: 'Zorgt dat afnemers krijgen wat hun is aangeboden.',
        de: 'Sorgt dafür, dass Abnehmer bekommen, was ihnen angeboten wurde.',
      },
      duties: [
        { responsibility: 'order-the-product-backlog', raci: 'C' },
        { responsibility: 'approve-the-change', raci: 'I' },
        { responsibility: 'publish-the-offer', raci: 'R' },
        { responsibility: 'agree-on-service-levels', raci: 'A' },
        { responsibility: 'fulfil-an-order', raci: 'A' },
        { responsibility: 'help-a-consumer', raci: 'A' },
        { responsibility: 'watch-the-product', raci: 'I' },
        { responsibility: 'resolve-an-incident', raci: 'I' },
      ],
    },
    {
      entry: 'support-agent',
      name: inAll('Support Agent'),
      short: 'SuA',
      purpose: {
        en: 'Is there for consumers with an order or a question.',
        nl: 'Is er voor afnemers met een bestelling of een vraag.',
        de: 'Ist für Abnehmer mit einer Bestellung oder einer Frage da.',
      },
      duties: [
        { responsibility: 'publish-the-offer', raci: 'I' },
        { responsibility: 'agree-on-service-levels', raci: 'I' },
        { responsibility: 'fulfil-an-order', raci: 'R' },
        { responsibility: 'help-a-consumer', raci: 'R' },
        { responsibility: 'resolve-an-incident', raci: 'R' },
        { responsibility: 'remove-a-cause', raci: 'C' },
      ],
    },
    {
      entry: 'operations-engineer',
      name: inAll('Operations Engineer'),
      short: 'OE',
      purpose: {
        en: 'Keeps the products running, and restores them when they fail.',
        nl: 'Houdt de producten draaiend en herstelt ze als ze uitvallen.',
        de: 'Hält die Produkte am Laufen und stellt sie wieder her, wenn sie ausfallen.',
      },
      duties: [
        { responsibility: 'set-the-architecture', raci: 'C' },
        { responsibility: 'approve-the-change', raci: 'C' },
        { responsibility: 'deploy-the-release', raci: 'R' },
        { responsibility: 'agree-on-service-levels', raci: 'C' },
        { responsibility: 'fulfil-an-order', raci: 'C' },
        { responsibility: 'watch-the-product', raci: 'A' },
        { responsibility: 'resolve-an-incident', raci: 'A' },
        { responsibility: 'remove-a-cause', raci: 'A' },
      ],
    },
  ],
  responsibilities: [
    {
      entry: 'weigh-the-demand',
      name: { en: 'Weigh the demand', nl: 'De vraag afwegen', de: 'Den Bedarf abwägen' },
      description: {
        en: 'What the business asks for is held against the strategy and the products that are there.',
        nl: 'Wat de organisatie vraagt, wordt naast de strategie en de bestaande producten gelegd.',
        de: 'Was die Organisation verlangt, wird an der Strategie und den vorhandenen Produkten gemessen.',
      },
      group: EVALUATE,
    },
    {
      entry: 'decide-on-investments',
      name: {
        en: 'Decide on investments',
        nl: 'Over investeringen beslissen',
        de: 'Über Investitionen entscheiden',
      },
      description: {
        en: 'Each product knows its budget and the outcome that is expected for it.',
        nl: 'Elk product kent zijn budget en het resultaat dat daarvoor wordt verwacht.',
        de: 'Jedes Produkt kennt sein Budget und das Ergebnis, das dafür erwartet wird.',
      },
      group: EVALUATE,
    },
    {
      entry: 'order-the-product-backlog',
      name: {
        en: 'Order the product’s backlog',
        nl: 'De backlog van het product ordenen',
        de: 'Das Backlog des Produkts ordnen',
      },
      description: {
        en: 'It is clear what the next release of the product holds, and why.',
        nl: 'Het is duidelijk wat de volgende release van het product bevat, en waarom.',
        de: 'Es ist klar, was das nächste Release des Produkts enthält und warum.',
      },
      group: EXPLORE,
    },
    {
      entry: 'set-the-architecture',
      name: {
        en: 'Set the product’s architecture',
        nl: 'De architectuur van het product bepalen',
        de: 'Die Architektur des Produkts festlegen',
      },
      description: {
        en: 'The design of the product fits the architecture of the organisation.',
        nl: 'Het ontwerp van het product past in de architectuur van de organisatie.',
        de: 'Der Entwurf des Produkts passt zur Architektur der Organisation.',
      },
      group: EXPLORE,
    },
    {
      entry: 'build-the-release',
      name: { en: 'Build the release', nl: 'De release bouwen', de: 'Das Release bauen' },
      description: {
        en: 'All parts of the release are built and put together from known sources.',
        nl: 'Alle delen van de release zijn gebouwd en samengevoegd uit bekende bronnen.',
        de: 'Alle Teile des Releases sind aus bekannten Quellen gebaut und zusammengefügt.',
      },
      group: INTEGRATE,
    },
    {
      entry: 'test-the-release',
      name: { en: 'Test the release', nl: 'De release testen', de: 'Das Release testen' },
      description: {
        en: 'The release does what was asked of it, and its known defects are accepted.',
        nl: 'De release doet wat werd gevraagd, en de bekende gebreken zijn geaccepteerd.',
        de: 'Das Release tut, was verlangt wurde, und seine bekannten Mängel sind akzeptiert.',
      },
      group: INTEGRATE,
    },
    {
      entry: 'approve-the-change',
      name: { en: 'Approve the change', nl: 'De wijziging goedkeuren', de: 'Die Änderung genehmigen' },
      description: {
        en: 'The risk of the change is known, and everybody concerned has been told.',
        nl: 'Het risico van de wijziging is bekend en iedereen die het aangaat weet ervan.',
        de: 'Das Risiko der Änderung ist bekannt, und alle Betroffenen wissen davon.',
      },
      group: DEPLOY,
    },
    {
      entry: 'deploy-the-release',
      name: { en: 'Deploy the release', nl: 'De release uitrollen', de: 'Das Release ausrollen' },
      description: {
        en: 'The release runs where it should, and there is a way back.',
        nl: 'De release draait waar dat moet, en er is een weg terug.',
        de: 'Das Release läuft, wo es soll, und es gibt einen Weg zurück.',
      },
      group: DEPLOY,
    },
    {
      entry: 'publish-the-offer',
      name: { en: 'Publish the offer', nl: 'Het aanbod publiceren', de: 'Das Angebot veröffentlichen' },
      description: {
        en: 'Consumers find in the catalogue what they can order, and on which terms.',
        nl: 'Afnemers vinden in de catalogus wat ze kunnen bestellen, en onder welke voorwaarden.',
        de: 'Abnehmer finden im Katalog, was sie bestellen können und zu welchen Bedingungen.',
      },
      group: RELEASE,
    },
    {
      entry: 'agree-on-service-levels',
      name: {
        en: 'Agree on service levels',
        nl: 'Serviceniveaus afspreken',
        de: 'Service-Level vereinbaren',
      },
      description: {
        en: 'It is agreed how well the product works, and it is measured.',
        nl: 'Er is afgesproken hoe goed het product werkt, en dat wordt gemeten.',
        de: 'Es ist vereinbart, wie gut das Produkt arbeitet, und es wird gemessen.',
      },
      group: RELEASE,
    },
    {
      entry: 'fulfil-an-order',
      name: { en: 'Fulfil an order', nl: 'Een bestelling uitvoeren', de: 'Eine Bestellung ausführen' },
      description: {
        en: 'Consumers get what they ordered in the agreed time.',
        nl: 'Afnemers krijgen binnen de afgesproken tijd wat ze bestelden.',
        de: 'Abnehmer bekommen in der vereinbarten Zeit, was sie bestellt haben.',
      },
      group: CONSUME,
    },
    {
      entry: 'help-a-consumer',
      name: { en: 'Help a consumer', nl: 'Een afnemer helpen', de: 'Einem Abnehmer helfen' },
      description: {
        en: 'Whoever has a question or a fault gets an answer.',
        nl: 'Wie een vraag of een storing heeft, krijgt antwoord.',
        de: 'Wer eine Frage oder eine Störung hat, bekommt eine Antwort.',
      },
      group: CONSUME,
    },
    {
      entry: 'watch-the-product',
      name: {
        en: 'Watch over the running product',
        nl: 'Het draaiende product bewaken',
        de: 'Das laufende Produkt überwachen',
      },
      description: {
        en: 'A fault is noticed before consumers report it.',
        nl: 'Een storing wordt opgemerkt voordat afnemers die melden.',
        de: 'Eine Störung fällt auf, bevor Abnehmer sie melden.',
      },
      group: OPERATE,
    },
    {
      entry: 'resolve-an-incident',
      name: { en: 'Resolve an incident', nl: 'Een incident oplossen', de: 'Eine Störung beheben' },
      description: {
        en: 'The product works again as soon as possible.',
        nl: 'Het product werkt zo snel mogelijk weer.',
        de: 'Das Produkt arbeitet so bald wie möglich wieder.',
      },
      group: OPERATE,
    },
    {
      entry: 'remove-a-cause',
      name: {
        en: 'Remove the cause of incidents',
        nl: 'De oorzaak van incidenten wegnemen',
        de: 'Die Ursache von Störungen beseitigen',
      },
      description: {
        en: 'What has failed more than once is understood and mended for good.',
        nl: 'Wat vaker uitviel, wordt begrepen en blijvend verholpen.',
        de: 'Was mehr als einmal ausgefallen ist, wird verstanden und dauerhaft behoben.',
      },
      group: OPERATE,
    },
  ],
}
