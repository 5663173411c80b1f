import { type LearningPath, ORGANISATION, STAY } from './learningPath.ts'

const SHEET = { page: 'sheet', id: 'view', select: true } as const

/** What the organisation does, and with what. */
export const BUSINESS: LearningPath = {
  id: 'business',
  name: { en: 'See what we do', nl: 'Zie wat we doen', de: 'Sehen, was wir tun' },
  badge: { en: 'Connector', nl: 'Verbinder', de: 'Verbinder' },
  can: [
    {
      en: 'You read what the organisation does from one sheet.',
      nl: 'Je leest van één blad wat de organisatie doet.',
      de: 'Sie lesen von einem Blatt, was die Organisation tut.',
    },
    {
      en: 'You say which application supports a function.',
      nl: 'Je zegt welke applicatie een functie ondersteunt.',
      de: 'Sie sagen, welche Anwendung eine Funktion unterstützt.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: ORGANISATION,
      says: {
        title: {
          en: 'From work to applications',
          nl: 'Van werk naar applicaties',
          de: 'Von der Arbeit zu den Anwendungen',
        },
        why: {
          en: 'An application matters because of the work that it supports.',
          nl: 'Een applicatie doet ertoe door het werk dat ze ondersteunt.',
          de: 'Eine Anwendung ist wichtig wegen der Arbeit, die sie unterstützt.',
        },
        more: {
          en: 'A sheet shows that work as functions, side by side.',
          nl: 'Een blad toont dat werk als functies, naast elkaar.',
          de: 'Ein Blatt zeigt diese Arbeit als Funktionen nebeneinander.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'org.card.business',
      page: 'sheet',
      opens: ORGANISATION,
      says: {
        title: { en: 'Open the sheet', nl: 'Open het blad', de: 'Das Blatt öffnen' },
        why: {
          en: 'It tells on one page what the organisation does.',
          nl: 'Het vertelt op één pagina wat de organisatie doet.',
          de: 'Es zeigt auf einer Seite, was die Organisation tut.',
        },
        act: {
          en: 'Open it from the views of the organisation.',
          nl: 'Open het bij de weergaven van de organisatie.',
          de: 'Öffnen Sie es unter den Ansichten der Organisation.',
        },
        where: {
          en: 'It stands on the home of the organisation, once somebody has made one.',
          nl: 'Het staat op de startpagina van de organisatie, zodra iemand er een heeft gemaakt.',
          de: 'Es steht auf der Startseite der Organisation, sobald jemand eines angelegt hat.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'sheet.coverage',
      opens: { at: 'capability', ...SHEET, else: { at: 'organisation', page: 'sheet', say: 'alt' } },
      says: {
        title: { en: 'See what covers it', nl: 'Zie wat de functie dekt', de: 'Sehen, was sie abdeckt' },
        why: {
          en: 'A function is done by people, by applications, or by nobody yet.',
          nl: 'Een functie wordt gedaan door mensen, door applicaties, of nog door niemand.',
          de: 'Eine Funktion erledigen Menschen, Anwendungen oder noch niemand.',
        },
        act: {
          en: 'Press “{say:sheet.coverage}” beside the sheet.',
          nl: 'Druk op “{say:sheet.coverage}” naast het blad.',
          de: 'Drücken Sie neben dem Blatt auf „{say:sheet.coverage}“.',
        },
        alt: {
          en: 'Choose a function on the sheet, then press “{say:sheet.coverage}”.',
          nl: 'Kies een functie op het blad en druk dan op “{say:sheet.coverage}”.',
          de: 'Wählen Sie auf dem Blatt eine Funktion und drücken Sie dann auf „{say:sheet.coverage}“.',
        },
        where: {
          en: 'It stands at the right once a function is chosen.',
          nl: 'Het staat rechts zodra je een functie kiest.',
          de: 'Das steht rechts, sobald eine Funktion gewählt ist.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'org.card.map',
      page: 'map',
      opens: ORGANISATION,
      says: {
        title: {
          en: 'See how it hangs together',
          nl: 'Zie hoe het samenhangt',
          de: 'Sehen, wie es zusammenhängt',
        },
        why: {
          en: 'A map sets the same functions against the applications that support them.',
          nl: 'Een kaart zet dezelfde functies tegenover de applicaties die ze ondersteunen.',
          de: 'Eine Karte stellt dieselben Funktionen den Anwendungen gegenüber, die sie unterstützen.',
        },
        act: {
          en: 'Open it from the views of the organisation.',
          nl: 'Open die bij de weergaven van de organisatie.',
          de: 'Öffnen Sie sie unter den Ansichten der Organisation.',
        },
        where: {
          en: 'It stands on the home of the organisation, once somebody has made one.',
          nl: 'Die staat op de startpagina van de organisatie, zodra iemand er een heeft gemaakt.',
          de: 'Sie steht auf der Startseite der Organisation, sobald jemand eine angelegt hat.',
        },
      },
    },
    {
      kind: 'do',
      anchor: 'sheet.supportedBy',
      does: { made: 'relation', relationType: ['supports', 'assigned'] },
      opens: { at: 'uncovered', ...SHEET, else: { at: 'capability', ...SHEET, say: 'alt' } },
      says: {
        title: {
          en: 'Say what supports it',
          nl: 'Zeg wat de functie ondersteunt',
          de: 'Sagen, was sie unterstützt',
        },
        why: {
          en: 'Nobody has said yet how this function gets done.',
          nl: 'Nog niemand heeft gezegd hoe deze functie wordt gedaan.',
          de: 'Noch hat niemand gesagt, wie diese Funktion erledigt wird.',
        },
        act: {
          en: 'Choose an application that helps with it, or a unit that does it.',
          nl: 'Kies een applicatie die erbij helpt, of een eenheid die het doet.',
          de: 'Wählen Sie eine Anwendung, die dabei hilft, oder eine Einheit, die es tut.',
        },
        alt: {
          en: 'Everything here is covered already. Add another application that helps with this function.',
          nl: 'Alles is hier al gedekt. Voeg nog een applicatie toe die bij deze functie helpt.',
          de: 'Hier ist schon alles abgedeckt. Fügen Sie eine weitere Anwendung hinzu, die bei dieser Funktion hilft.',
        },
        where: {
          en: 'It stands under “{say:sheet.coverage}”, at the right of the sheet.',
          nl: 'Het staat onder “{say:sheet.coverage}”, rechts van het blad.',
          de: 'Das steht unter „{say:sheet.coverage}“, rechts vom Blatt.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'Work and applications are joined. Whoever changes one now sees what it means for the other.',
          nl: 'Werk en applicaties zijn verbonden. Wie het een wijzigt, ziet nu wat dat voor het ander betekent.',
          de: 'Arbeit und Anwendungen sind verbunden. Wer das eine ändert, sieht jetzt, was es für das andere bedeutet.',
        },
      },
    },
  ],
}
