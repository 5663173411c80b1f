import type { ChapterText } from '../helpText.ts'

export const learning: ChapterText = {
  title: 'Lernen, indem man es tut',
  intro:
    'Ein Lernpfad führt Sie durch die App, mit einer Karte, die neben den echten Knöpfen steht. Sie brauchen keinen Kurs und können jederzeit aufhören.',
  sections: {
    'learn.page': [
      'Wählen, was Sie lernen möchten',
      'Jeder Pfad sagt, was Sie danach können und wie viele Schritte er hat.',
      '{hosted.learn.paths}, im Menü unter Ihrem Namen.',
      [],
      'Von jetzt an führen Sie die Roadmap. Dafür gibt es einen Pfad.',
    ],
    'learn.offer': [
      'Das Angebot am ersten Tag',
      'Sind Sie neu, bietet eine Karte den ersten Pfad an. Sagen Sie später, und Sie finden ihn bei den Lernpfaden.',
      'Eine Karte am Rand des Fensters.',
      [],
      'Heute möchten Sie nur etwas nachsehen. Sie legen die Karte weg.',
    ],
    'learn.start': [
      'Einen Pfad beginnen oder fortsetzen',
      'Ein Pfad merkt sich, wo Sie waren.',
      '{hosted.learn.paths}: Öffnen Sie einen Pfad, und beginnen Sie ihn.',
      [],
      'Sie machen drei Schritte vor der Mittagspause und die anderen drei danach.',
    ],
    'learn.guide': [
      'Der Karte folgen',
      'Die Karte sagt, was Sie jetzt tun, und ein Ring zeigt den Knopf. Haben Sie es getan, kommt der nächste Schritt von allein.',
      'Neben dem Knopf, um den es geht. Ziehen Sie die Karte weg, wenn sie stört.',
      ['Tun Sie, was der fette Satz sagt.', 'Überspringen Sie einen Schritt, den Sie schon kennen.'],
      '„Drücken Sie im Baum auf einen Bereich.“ Das tun Sie, und die Karte geht mit zu seiner Startseite.',
    ],
    'learn.practice': [
      'Üben, ohne dass etwas passiert',
      'Pfade, in denen Sie etwas anlegen, spielen in einem eigenen Bereich. Nur Sie sehen ihn.',
      'Im Bereichsbaum, gekennzeichnet mit {hosted.practice.onlyYou}.',
      [],
      'Sie zeichnen, löschen und machen rückgängig, und niemand merkt es.',
    ],
    'learn.recap': [
      'Am Ende zurückblicken',
      'Die letzte Karte fasst zusammen, was Sie nun können, und nennt den nächsten Pfad.',
      'Am Ende eines Pfads.',
      [],
      'Sie können jetzt alles finden und sehen, was sich geändert hat.',
    ],
    'learn.milestones': [
      'Abzeichen',
      'Ein Abzeichen gibt es für etwas, was Sie zum ersten Mal oder besonders gut getan haben. Bei jedem steht, wie man es verdient.',
      '{hosted.progress.open}, im Menü unter Ihrem Namen.',
      [],
      'Sie haben den letzten Befund eines Bereichs behoben und {hosted.progress.badge.clearScope} bekommen.',
    ],
    'learn.challenges': [
      'Eine Herausforderung annehmen',
      'Eine Herausforderung ist etwas in Ihrer eigenen Organisation, das getan werden muss und klein genug für heute ist.',
      'Neben den Lernpfaden.',
      [],
      'Fünf Anwendungen gehören niemandem. Sie finden für jede eine Einheit.',
    ],
    'learn.hideScoring': [
      'Ohne Punkte und Abzeichen lernen',
      'Nicht alle mögen gezählt werden. Blenden Sie Punkte und Abzeichen aus, und die Pfade bleiben, wie sie sind.',
      'Auf der Seite Ihres Fortschritts.',
      [],
      'Sie möchten nur wissen, wie es geht.',
    ],
  },
}
