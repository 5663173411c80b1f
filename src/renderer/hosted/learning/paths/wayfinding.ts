import { type LearningPath, ORGANISATION, STAY } from './learningPath.ts'

/** The tree, a scope's home, a board, and the way back. */
export const WAYFINDING: LearningPath = {
  id: 'wayfinding',
  name: { en: 'Find your way', nl: 'Vind je weg', de: 'Sich zurechtfinden' },
  badge: { en: 'Pathfinder', nl: 'Padvinder', de: 'Pfadfinder' },
  can: [
    {
      en: 'You find any part of the organisation.',
      nl: 'Je vindt elk deel van de organisatie.',
      de: 'Sie finden jeden Teil der Organisation.',
    },
    {
      en: 'You see what has changed, and by whom.',
      nl: 'Je ziet wat er is veranderd, en door wie.',
      de: 'Sie sehen, was sich geändert hat, und durch wen.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: ORGANISATION,
      says: {
        title: {
          en: 'One organisation, many scopes',
          nl: 'Eén organisatie, veel scopes',
          de: 'Eine Organisation, viele Bereiche',
        },
        why: {
          en: 'Your organisation is divided into scopes, such as a domain, a programme or a team.',
          nl: 'Je organisatie is verdeeld in scopes, zoals een domein, een programma of een team.',
          de: 'Ihre Organisation ist in Bereiche geteilt, etwa eine Domäne, ein Programm oder ein Team.',
        },
        more: {
          en: 'Each one keeps its own landscapes, decisions and plans. On this path you only look, so nothing can go wrong.',
          nl: 'Elke scope heeft eigen landschappen, besluiten en plannen. Op dit pad kijk je alleen, dus er kan niets misgaan.',
          de: 'Jeder hat eigene Landschaften, Entscheidungen und Pläne. Auf diesem Pfad schauen Sie nur, es kann also nichts schiefgehen.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'org.tree',
      page: 'home',
      at: 'below',
      opens: ORGANISATION,
      says: {
        title: { en: 'Open a scope', nl: 'Open een scope', de: 'Einen Bereich öffnen' },
        why: {
          en: 'The tree shows how the scopes lie in each other.',
          nl: 'De boom laat zien hoe de scopes in elkaar liggen.',
          de: 'Der Baum zeigt, wie die Bereiche ineinander liegen.',
        },
        act: {
          en: 'Press any scope in it.',
          nl: 'Druk op een scope erin.',
          de: 'Drücken Sie darin auf einen Bereich.',
        },
        where: {
          en: 'The tree stands at the left side of the window, once the organisation has a name. “{say:frame.treeToggle}” in the bar brings it back. If it shows no scopes yet, make the first one with “{say:picker.newScope}”, or skip this.',
          nl: 'De boom staat links in het venster, zodra de organisatie een naam heeft. “{say:frame.treeToggle}” in de balk haalt hem terug. Toont hij nog geen scopes, maak dan de eerste met “{say:picker.newScope}”, of sla dit over.',
          de: 'Der Baum steht links im Fenster, sobald die Organisation einen Namen hat. „{say:frame.treeToggle}“ in der Leiste holt ihn zurück. Zeigt er noch keine Bereiche, legen Sie mit „{say:picker.newScope}“ den ersten an, oder überspringen Sie dies.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'org.cards',
      opens: { at: 'here' },
      says: {
        title: { en: 'What a scope keeps', nl: 'Wat een scope bewaart', de: 'Was ein Bereich enthält' },
        why: {
          en: 'The home of a scope tells what people have written down there.',
          nl: 'De startpagina van een scope vertelt wat mensen daar hebben vastgelegd.',
          de: 'Die Startseite eines Bereichs zeigt, was dort festgehalten ist.',
        },
        act: {
          en: 'Press one of its lines to see what lies behind it.',
          nl: 'Druk op een van de regels om te zien wat erachter ligt.',
          de: 'Drücken Sie auf eine der Zeilen, um zu sehen, was dahinter liegt.',
        },
        where: {
          en: 'They stand on the home of a scope, below its views.',
          nl: 'Ze staan op de startpagina van een scope, onder de weergaven.',
          de: 'Sie stehen auf der Startseite eines Bereichs, unter seinen Ansichten.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'org.boards',
      opens: { at: 'landscape', else: { at: 'here', say: 'alt' } },
      says: {
        title: { en: 'Open a landscape', nl: 'Open een landschap', de: 'Eine Landschaft öffnen' },
        why: {
          en: 'A landscape shows what a part of the organisation runs on, and what depends on what.',
          nl: 'Een landschap laat zien waarop een deel van de organisatie draait, en wat van wat afhangt.',
          de: 'Eine Landschaft zeigt, womit ein Teil der Organisation arbeitet und was wovon abhängt.',
        },
        act: {
          en: 'Open one from the views.',
          nl: 'Open er een bij de weergaven.',
          de: 'Öffnen Sie eine unter den Ansichten.',
        },
        alt: {
          en: 'Nobody has drawn one yet. Here is where they will stand.',
          nl: 'Er is er nog geen getekend. Hier komen ze te staan.',
          de: 'Es ist noch keine gezeichnet. Hier werden sie stehen.',
        },
        where: {
          en: 'The views stand at the top of a scope’s home.',
          nl: 'De weergaven staan bovenaan de startpagina van een scope.',
          de: 'Die Ansichten stehen oben auf der Startseite eines Bereichs.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'shell.activity',
      opens: {
        at: 'landscape',
        page: 'board',
        id: 'view',
        else: { at: 'yours', page: 'decisions', say: 'alt' },
      },
      says: {
        title: {
          en: 'See what has changed',
          nl: 'Zie wat er is veranderd',
          de: 'Sehen, was sich geändert hat',
        },
        why: {
          en: 'Your colleagues work on the same landscape as you.',
          nl: 'Je collega’s werken aan hetzelfde landschap als jij.',
          de: 'Ihre Kolleginnen und Kollegen arbeiten an derselben Landschaft wie Sie.',
        },
        act: {
          en: 'Press “{say:shell.activity}” to read what was done here, and by whom.',
          nl: 'Druk op “{say:shell.activity}” om te lezen wat hier is gedaan, en door wie.',
          de: 'Drücken Sie auf „{say:shell.activity}“ und lesen Sie, was hier getan wurde, und durch wen.',
        },
        alt: {
          en: 'Press “{say:shell.activity}” to read what was done in this scope, and by whom.',
          nl: 'Druk op “{say:shell.activity}” om te lezen wat in deze scope is gedaan, en door wie.',
          de: 'Drücken Sie auf „{say:shell.activity}“ und lesen Sie, was in diesem Bereich getan wurde, und durch wen.',
        },
        where: {
          en: '“{say:shell.activity}” stands in the upper bar, at the right.',
          nl: '“{say:shell.activity}” staat rechts in de bovenste balk.',
          de: '„{say:shell.activity}“ steht rechts in der oberen Leiste.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'shell.crumbs',
      page: 'home',
      at: 'organisation',
      opens: {
        at: 'landscape',
        page: 'board',
        id: 'view',
        else: { at: 'yours', page: 'decisions', say: 'alt' },
      },
      says: {
        title: { en: 'Go back up', nl: 'Ga terug naar boven', de: 'Wieder nach oben' },
        why: {
          en: 'The bar always says where you are, from the organisation down.',
          nl: 'De balk zegt altijd waar je bent, vanaf de organisatie.',
          de: 'Die Leiste sagt immer, wo Sie sind, von der Organisation an.',
        },
        act: {
          en: 'Press its first name.',
          nl: 'Druk op de eerste naam.',
          de: 'Drücken Sie auf den ersten Namen.',
        },
        alt: {
          en: 'From this page too, press the first name in it.',
          nl: 'Druk ook vanaf deze pagina op de eerste naam.',
          de: 'Drücken Sie auch von dieser Seite aus auf den ersten Namen.',
        },
        where: {
          en: 'The names stand in the upper bar, at the left.',
          nl: 'De namen staan links in de bovenste balk.',
          de: 'Die Namen stehen links in der oberen Leiste.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'You know your way: the tree goes to any scope, its home tells what lies there, and the bar leads back.',
          nl: 'Je kent de weg: de boom gaat naar elke scope, de startpagina vertelt wat er ligt, en de balk leidt terug.',
          de: 'Sie kennen den Weg: Der Baum führt zu jedem Bereich, die Startseite zeigt, was dort liegt, und die Leiste führt zurück.',
        },
      },
    },
  ],
}
