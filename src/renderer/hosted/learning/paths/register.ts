import { type LearningPath, ORGANISATION, STAY } from './learningPath.ts'

const LIST = { at: 'organisation', page: 'register' } as const

/** All applications in one list, and who owns them. */
export const REGISTER: LearningPath = {
  id: 'register',
  name: { en: 'Know your applications', nl: 'Ken je applicaties', de: 'Die Anwendungen kennen' },
  badge: { en: 'Registrar', nl: 'Registerhouder', de: 'Registerführer' },
  can: [
    {
      en: 'You find every application in one list.',
      nl: 'Je vindt elke applicatie in één lijst.',
      de: 'Sie finden jede Anwendung in einer Liste.',
    },
    {
      en: 'You say whose an application is.',
      nl: 'Je zegt van wie een applicatie is.',
      de: 'Sie sagen, wem eine Anwendung gehört.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: ORGANISATION,
      says: {
        title: {
          en: 'One list of all applications',
          nl: 'Eén lijst van alle applicaties',
          de: 'Eine Liste aller Anwendungen',
        },
        why: {
          en: 'Applications are drawn on many landscapes, by many people.',
          nl: 'Applicaties staan op veel landschappen, getekend door veel mensen.',
          de: 'Anwendungen stehen auf vielen Landschaften, gezeichnet von vielen Personen.',
        },
        more: {
          en: 'One list brings them together, and shows what nobody has said yet.',
          nl: 'Eén lijst brengt ze samen, en toont wat nog niemand heeft gezegd.',
          de: 'Eine Liste führt sie zusammen und zeigt, was noch niemand gesagt hat.',
        },
      },
    },
    {
      kind: 'show',
      anchor: ['org.card.register', 'shell.place.register'],
      page: 'register',
      opens: ORGANISATION,
      says: {
        title: { en: 'Open the list', nl: 'Open de lijst', de: 'Die Liste öffnen' },
        why: {
          en: 'It belongs to the whole organisation.',
          nl: 'Hij is van de hele organisatie.',
          de: 'Sie gehört der ganzen Organisation.',
        },
        act: {
          en: 'Open “{say:frame.applications}”.',
          nl: 'Open “{say:frame.applications}”.',
          de: 'Öffnen Sie „{say:frame.applications}“.',
        },
        where: {
          en: 'It stands under “{say:frame.acrossOrganisation}”.',
          nl: 'Dit staat onder “{say:frame.acrossOrganisation}”.',
          de: 'Das steht unter „{say:frame.acrossOrganisation}“.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'register.colMaster',
      opens: LIST,
      says: {
        title: {
          en: 'See where it is kept',
          nl: 'Zie waar ze wordt bijgehouden',
          de: 'Sehen, wo sie geführt wird',
        },
        why: {
          en: 'An application is described in one scope, and shown in many.',
          nl: 'Een applicatie is in één scope beschreven, en in veel te zien.',
          de: 'Eine Anwendung ist in einem Bereich beschrieben und in vielen zu sehen.',
        },
        act: {
          en: 'Press the head of the column that names the scope, to sort by it.',
          nl: 'Druk op de kop van de kolom met de scope, om daarop te sorteren.',
          de: 'Drücken Sie auf den Kopf der Spalte mit dem Bereich, um danach zu sortieren.',
        },
        where: {
          en: 'The heads stand at the top of the list.',
          nl: 'De koppen staan bovenaan de lijst.',
          de: 'Die Köpfe stehen oben an der Liste.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'register.row',
      opens: LIST,
      says: {
        title: { en: 'Look at one of them', nl: 'Bekijk er een', de: 'Eine davon ansehen' },
        why: {
          en: 'A row is a summary; there is more behind it.',
          nl: 'Een rij is een samenvatting; er zit meer achter.',
          de: 'Eine Zeile ist eine Zusammenfassung; dahinter steht mehr.',
        },
        act: { en: 'Press a row.', nl: 'Druk op een rij.', de: 'Drücken Sie auf eine Zeile.' },
        where: {
          en: 'The rows appear once the organisation has applications.',
          nl: 'De rijen verschijnen zodra de organisatie applicaties heeft.',
          de: 'Die Zeilen erscheinen, sobald die Organisation Anwendungen hat.',
        },
      },
    },
    {
      kind: 'do',
      anchor: ['record.party'],
      does: { command: 'element.update', elementKind: 'application' },
      opens: {
        at: 'gap',
        page: 'document',
        id: 'record',
        else: {
          at: 'outsideApplication',
          page: 'document',
          id: 'record',
          else: { at: 'ownApplication', page: 'document', id: 'record', say: 'alt' },
        },
      },
      says: {
        title: { en: 'Say whose it is', nl: 'Zeg van wie het is', de: 'Sagen, wem sie gehört' },
        why: {
          en: 'Whoever has a question about an application wants to know whom to ask.',
          nl: 'Wie een vraag heeft over een applicatie, wil weten aan wie.',
          de: 'Wer eine Frage zu einer Anwendung hat, möchte wissen, an wen.',
        },
        act: {
          en: 'Write down who runs this one outside your organisation.',
          nl: 'Leg vast wie deze buiten je organisatie beheert.',
          de: 'Halten Sie fest, wer diese außerhalb Ihrer Organisation betreibt.',
        },
        alt: {
          en: 'Correct or add anything about this application of yours.',
          nl: 'Verbeter iets aan deze applicatie van jou, of vul iets aan.',
          de: 'Verbessern oder ergänzen Sie etwas an dieser Anwendung von Ihnen.',
        },
        where: {
          en: 'The field stands among the facts of the application.',
          nl: 'Het veld staat bij de gegevens van de applicatie.',
          de: 'Das Feld steht bei den Angaben zur Anwendung.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'The list is a little more complete, and the next person finds whom to ask.',
          nl: 'De lijst is weer wat completer, en de volgende vindt wie je iets kunt vragen.',
          de: 'Die Liste ist ein wenig vollständiger, und die Nächsten finden, wen sie fragen können.',
        },
      },
    },
  ],
}
