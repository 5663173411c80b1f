import { type LearningPath, ORGANISATION, STAY } from './learningPath.ts'

const CHOSEN = { page: 'board', id: 'view' } as const

/** What applications run on. */
export const TECHNOLOGY: LearningPath = {
  id: 'technology',
  name: { en: 'Look underneath', nl: 'Kijk eronder', de: 'Darunter schauen' },
  badge: { en: 'Engineer', nl: 'Techneut', de: 'Techniker' },
  can: [
    {
      en: 'You see which services and platforms everybody shares.',
      nl: 'Je ziet welke diensten en platforms iedereen deelt.',
      de: 'Sie sehen, welche Dienste und Plattformen alle gemeinsam nutzen.',
    },
    {
      en: 'You say what an application cannot do without.',
      nl: 'Je zegt waar een applicatie niet zonder kan.',
      de: 'Sie sagen, was eine Anwendung unbedingt braucht.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: ORGANISATION,
      says: {
        title: {
          en: 'What lies under the applications',
          nl: 'Wat er onder de applicaties ligt',
          de: 'Was unter den Anwendungen liegt',
        },
        why: {
          en: 'When a platform stops, so does all that stands on it.',
          nl: 'Als een platform stopt, stopt ook alles wat erop staat.',
          de: 'Fällt eine Plattform aus, so auch alles, was darauf steht.',
        },
        more: {
          en: 'That is why it is written down who uses what.',
          nl: 'Daarom staat er wie wat gebruikt.',
          de: 'Deshalb ist festgehalten, wer was nutzt.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'org.card.technology',
      page: 'technologyRegister',
      opens: ORGANISATION,
      says: {
        title: {
          en: 'Open services and platforms',
          nl: 'Open diensten en platforms',
          de: 'Dienste und Plattformen öffnen',
        },
        why: {
          en: 'The whole organisation shares them.',
          nl: 'De hele organisatie deelt ze.',
          de: 'Die ganze Organisation nutzt sie gemeinsam.',
        },
        act: {
          en: 'Open them from the home of the organisation.',
          nl: 'Open ze vanaf de startpagina van de organisatie.',
          de: 'Öffnen Sie sie von der Startseite der Organisation aus.',
        },
        where: {
          en: 'They stand under “{say:frame.acrossOrganisation}”.',
          nl: 'Ze staan onder “{say:frame.acrossOrganisation}”.',
          de: 'Sie stehen unter „{say:frame.acrossOrganisation}“.',
        },
      },
    },
    {
      kind: 'show',
      anchor: ['org.card.landscape', 'org.boards'],
      page: 'technology',
      opens: { at: 'technologyLandscape', else: { ...ORGANISATION, say: 'alt' } },
      says: {
        title: { en: 'See what rests on what', nl: 'Zie wat waarop rust', de: 'Sehen, was worauf beruht' },
        why: {
          en: 'A view of technology shows the chain from an application down to its platform.',
          nl: 'Een technologieweergave toont de keten van een applicatie tot het platform waar die op draait.',
          de: 'Eine Technologieansicht zeigt die Kette von einer Anwendung bis zu ihrer Plattform.',
        },
        act: {
          en: 'Open the technology landscape from the views.',
          nl: 'Open het technologielandschap bij de weergaven.',
          de: 'Öffnen Sie die Technologielandschaft unter den Ansichten.',
        },
        alt: {
          en: 'There is none yet. Press “{say:frame.newView}” and choose “{say:org.newBoardTechnology}”, or skip this step.',
          nl: 'Er is er nog geen. Druk op “{say:frame.newView}” en kies “{say:org.newBoardTechnology}”, of sla deze stap over.',
          de: 'Es gibt noch keine. Drücken Sie auf „{say:frame.newView}“ und wählen Sie „{say:org.newBoardTechnology}“, oder überspringen Sie diesen Schritt.',
        },
        where: {
          en: 'The views stand at the top of a scope’s home.',
          nl: 'De weergaven staan bovenaan de startpagina van een scope.',
          de: 'Die Ansichten stehen oben auf der Startseite eines Bereichs.',
        },
      },
    },
    {
      kind: 'do',
      anchor: 'record.uses',
      does: { made: 'relation', relationType: ['uses'] },
      opens: {
        at: 'drawnApplication',
        ...CHOSEN,
        select: true,
        else: { at: 'board', ...CHOSEN, say: 'alt' },
      },
      says: {
        title: { en: 'Say what it runs on', nl: 'Zeg waarop ze draait', de: 'Sagen, worauf sie läuft' },
        why: {
          en: 'Whoever runs a platform wants to know who depends on it.',
          nl: 'Wie een platform beheert, wil weten wie ervan afhangt.',
          de: 'Wer eine Plattform betreibt, möchte wissen, wer von ihr abhängt.',
        },
        act: {
          en: 'Choose a service or a platform under “{say:field.uses}”.',
          nl: 'Kies een dienst of een platform onder “{say:field.uses}”.',
          de: 'Wählen Sie unter „{say:field.uses}“ einen Dienst oder eine Plattform.',
        },
        alt: {
          en: 'Draw or choose an application, then choose what it needs under “{say:field.uses}”.',
          nl: 'Teken of kies een applicatie en kies dan onder “{say:field.uses}” wat ze nodig heeft.',
          de: 'Zeichnen oder wählen Sie eine Anwendung und wählen Sie dann unter „{say:field.uses}“, was sie braucht.',
        },
        where: {
          en: 'It stands in the panel beside the board, once an application is chosen.',
          nl: 'Het staat in het paneel naast het bord, zodra je een applicatie kiest.',
          de: 'Das steht im Panel neben dem Board, sobald eine Anwendung gewählt ist.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'Now it is known what this application stands on, before something under it changes.',
          nl: 'Nu is bekend waar deze applicatie op staat, voordat er iets onder verandert.',
          de: 'Jetzt ist bekannt, worauf diese Anwendung steht, bevor sich darunter etwas ändert.',
        },
      },
    },
  ],
}
