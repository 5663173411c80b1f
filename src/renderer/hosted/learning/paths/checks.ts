import { type LearningPath, ORGANISATION, STAY } from './learningPath.ts'
import { ROADMAP_FINDINGS } from './sharedSteps.ts'

/** What does not agree yet, on the real work of the organisation. */
export const CHECKS: LearningPath = {
  id: 'checks',
  name: { en: 'Put something right', nl: 'Zet iets recht', de: 'Etwas in Ordnung bringen' },
  badge: { en: 'Caretaker', nl: 'Verzorger', de: 'Kümmerer' },
  can: [
    {
      en: 'You see what does not agree in the whole organisation.',
      nl: 'Je ziet wat in de hele organisatie niet klopt.',
      de: 'Sie sehen, was in der ganzen Organisation nicht stimmt.',
    },
    {
      en: 'You put it right where it stands.',
      nl: 'Je zet het recht op de plek waar het staat.',
      de: 'Sie bringen es dort in Ordnung, wo es steht.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: ORGANISATION,
      says: {
        title: {
          en: 'Nobody writes without mistakes',
          nl: 'Niemand schrijft foutloos',
          de: 'Niemand schreibt fehlerfrei',
        },
        why: {
          en: 'Many people write here, so now and then two things do not agree.',
          nl: 'Hier schrijven veel mensen, dus soms kloppen twee dingen niet met elkaar.',
          de: 'Hier schreiben viele, also passen manchmal zwei Dinge nicht zusammen.',
        },
        more: {
          en: 'The checks find that. On this path you put something real right.',
          nl: 'De controles vinden dat. Op dit pad zet je iets echts recht.',
          de: 'Die Prüfungen finden das. Auf diesem Pfad bringen Sie etwas Echtes in Ordnung.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'checks.instance',
      arriveIfAbsent: 'checks',
      at: 'organisation',
      opens: { at: 'organisation', page: 'checks' },
      says: {
        title: { en: 'Read a finding', nl: 'Lees een bevinding', de: 'Einen Befund lesen' },
        why: {
          en: 'Each one says what does not agree, and why that matters.',
          nl: 'Elke bevinding zegt wat niet klopt, en waarom dat ertoe doet.',
          de: 'Jeder sagt, was nicht stimmt und warum das wichtig ist.',
        },
        act: { en: 'Press one of them.', nl: 'Druk op een ervan.', de: 'Drücken Sie auf einen davon.' },
        where: {
          en: 'They are listed under “{say:checks.title}”.',
          nl: 'Ze staan onder “{say:checks.title}”.',
          de: 'Sie stehen unter „{say:checks.title}“.',
        },
        empty: {
          en: 'Everything agrees at the moment. Here you would read what does not.',
          nl: 'Alles klopt op dit moment. Hier zou je lezen wat niet klopt.',
          de: 'Im Moment stimmt alles. Hier stünde, was nicht stimmt.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'register.colFindings',
      opens: { at: 'organisation', page: 'register' },
      says: {
        title: {
          en: 'Findings of an application',
          nl: 'Bevindingen van een applicatie',
          de: 'Befunde einer Anwendung',
        },
        why: {
          en: 'The list of applications counts them for each one.',
          nl: 'De lijst met applicaties telt ze per stuk.',
          de: 'Die Liste der Anwendungen zählt sie für jede einzelne.',
        },
        act: {
          en: 'Press the head of that column, to see the most first.',
          nl: 'Druk op de kop van die kolom, om de meeste bovenaan te zien.',
          de: 'Drücken Sie auf den Kopf dieser Spalte, um die meisten zuerst zu sehen.',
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
      anchor: 'roadmap.findings',
      arriveIfAbsent: 'roadmap',
      opens: { at: 'yours', page: 'roadmap', else: { at: 'organisation', page: 'roadmap' } },
      says: {
        title: { en: 'Findings about time', nl: 'Bevindingen over tijd', de: 'Befunde zur Zeit' },
        why: {
          en: 'Some things only disagree on a certain day.',
          nl: 'Sommige dingen kloppen alleen op een bepaalde dag niet.',
          de: 'Manches stimmt nur an einem bestimmten Tag nicht.',
        },
        ...ROADMAP_FINDINGS,
      },
    },
    {
      kind: 'do',
      does: { credited: true },
      opens: { at: 'finding', page: 'place', id: 'record', else: { ...ORGANISATION, say: 'alt' } },
      says: {
        title: { en: 'Put one right', nl: 'Zet er een recht', de: 'Einen davon beheben' },
        why: {
          en: 'Each finding that you settle makes the whole more reliable.',
          nl: 'Elke bevinding die je oplost, maakt het geheel betrouwbaarder.',
          de: 'Jeder Befund, den Sie beheben, macht das Ganze verlässlicher.',
        },
        act: {
          en: 'Do what the finding on this page asks for.',
          nl: 'Doe wat de bevinding op deze pagina vraagt.',
          de: 'Tun Sie, was der Befund auf dieser Seite verlangt.',
        },
        alt: {
          en: 'Nothing needs you just now. This step waits for the next finding; you can also skip it.',
          nl: 'Er is nu niets te doen. Deze stap wacht op de volgende bevinding; je kunt hem ook overslaan.',
          de: 'Gerade ist nichts zu tun. Dieser Schritt wartet auf den nächsten Befund; Sie können ihn auch überspringen.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'You have put something right for everybody. The checks tell when there is more.',
          nl: 'Je hebt voor iedereen iets rechtgezet. De controles vertellen het als er meer is.',
          de: 'Sie haben für alle etwas in Ordnung gebracht. Die Prüfungen melden, wenn es mehr gibt.',
        },
      },
    },
  ],
}
