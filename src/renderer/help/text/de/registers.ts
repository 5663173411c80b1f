import type { ChapterText } from '../helpText.ts'

export const registers: ChapterText = {
  title: 'Listen der ganzen Organisation',
  intro:
    'Das Verzeichnis nennt jede Anwendung, jeden Dienst und jede Plattform aller Bereiche, jede genau einmal. Niemand muss es pflegen: Es wird aus dem gelesen, was die Bereiche sagen.',
  picture: 'Das Verzeichnis der Anwendungen',
  sections: {
    'register.open': [
      'Alle Anwendungen sehen',
      'Zu jeder Anwendung sehen Sie, welcher Bereich sie führt, ihre Lebensphase, wem sie gehört und ob die Prüfungen etwas gefunden haben.',
      '{frame.applications}, unter {frame.acrossOrganisation} im Bereichsbaum.',
      [
        'Drücken Sie auf eine Zeile, um daneben über sie zu lesen.',
        'Drücken Sie auf {register.openOnBoard}, um sie zwischen ihren Nachbarn zu sehen.',
      ],
      'Wie viele Anwendungen haben wir? Vierundachtzig, und fünf davon gehören niemandem.',
    ],
    'register.tabs': [
      'Alle Dienste und Plattformen sehen',
      'Die anderen beiden Listen sagen, was Anwendungen nutzen, worauf sie laufen und wer es pflegt.',
      '{register.tabServices} und {register.tabPlatforms}, über der Liste.',
      [],
      'Zwei Dienste werden von anderen Teams genutzt, aber niemand hat sie als gemeinsam genutzt markiert.',
    ],
    'register.list': [
      'Eine Liste filtern, gruppieren und sortieren',
      'Jede lange Liste in der App funktioniert so. Was Sie wählen, merkt sich die App für Sie.',
      '{kit.filter.filter}, {kit.filter.groupOn} und {kit.filter.view}, über der Liste. Drücken Sie auf den Kopf einer Spalte, um danach zu sortieren.',
      [],
      'Gruppieren Sie nach Eigentümer und filtern Sie nach {lifecycle.retiring}: Jedes Team sieht, was es ersetzen muss.',
    ],
  },
}
