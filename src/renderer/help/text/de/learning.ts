import type { ChapterText } from '../helpText.ts'

export const learning: ChapterText = {
  title: 'Lernen, indem man es tut',
  intro:
    'Ein Lernpfad führt Sie durch die App, mit einer Karte, die neben den echten Knöpfen steht. Sie brauchen keinen Kurs und können jederzeit aufhören.',
  sections: {
    'learn.page': [
      'Wählen, was Sie lernen möchten',
      'Jeder Pfad sagt, was Sie danach können, wie viele Schritte er hat und wie lange er dauert. Niemand sonst sieht, wie weit Sie sind.',
      '{hosted.account.learn}, im Menü unter Ihrem Namen.',
      [
        'Wählen Sie unter {hosted.learn.page.tab.learn} einen Pfad.',
        'Lesen Sie, was er enthält, und drücken Sie auf {hosted.progress.path.start}.',
      ],
      'Von jetzt an führen Sie die Roadmap. Dafür gibt es einen Pfad.',
    ],
    'learn.offer': [
      'Das Angebot am ersten Tag',
      'Sind Sie neu, bietet eine Karte den ersten Pfad an. Drücken Sie auf {hosted.learn.offer.later}, und Sie finden ihn bei den Lernpfaden.',
      'Eine Karte am Rand des Fensters.',
      [],
      'Heute möchten Sie nur etwas nachsehen. Sie legen die Karte weg.',
    ],
    'learn.start': [
      'Einen Pfad fortsetzen',
      'Ein Pfad merkt sich, wo Sie waren. Sie können ihn auch verlassen oder neu beginnen: Was Sie gemacht haben, bleibt.',
      '{hosted.account.learn}, im Menü unter Ihrem Namen: {hosted.progress.path.resume}.',
      [],
      'Sie machen drei Schritte vor der Mittagspause und die anderen drei danach.',
    ],
    'learn.guide': [
      'Der Karte folgen',
      'Die Karte sagt, was Sie jetzt tun, und ein Ring zeigt den Knopf. Haben Sie es getan, führt {kit.guide.next} Sie weiter.',
      'Neben dem Knopf, um den es geht. Ziehen Sie die Karte weg, wenn sie stört.',
      [
        'Tun Sie, was der fette Satz sagt.',
        'Drücken Sie auf {hosted.learn.takeMeThere}, wenn Sie woanders sind.',
        'Drücken Sie auf {kit.guide.skip} bei einem Schritt, den Sie schon kennen, oder auf {kit.guide.pause}, um später weiterzumachen.',
      ],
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
      'Abzeichen und Punkte',
      'Ein Abzeichen gibt es für etwas, was Sie zum ersten Mal oder besonders gut getan haben. Punkte kommen von Pfaden, die Sie beenden, von Befunden, die Sie beheben, und von Beobachtungen, die Sie zu einem Ergebnis bringen.',
      '{hosted.account.learn}, auf dem Reiter {hosted.learn.page.tab.progress}.',
      ['Drücken Sie auf ein Abzeichen, um zu lesen, wie man es verdient.'],
      'Sie haben den letzten Befund eines Bereichs behoben und {hosted.progress.badge.clearScope} bekommen.',
    ],
    'learn.challenges': [
      'Eine Herausforderung annehmen',
      'Eine Herausforderung ist etwas in Ihrer eigenen Organisation, das getan werden muss und klein genug ist, um es zu beenden.',
      '{hosted.learn.page.challenges}, auf der Seite {hosted.account.learn}.',
      ['Lesen Sie, worum es geht und bis wann.', 'Drücken Sie auf {hosted.learn.page.accept}.'],
      'Fünf Anwendungen gehören niemandem. Sie finden für jede eine Einheit.',
    ],
    'learn.hideScoring': [
      'Ohne Punkte und Abzeichen lernen',
      'Nicht alle mögen gezählt werden. Die Lernpfade bleiben, und alles, was Sie verdient haben, auch.',
      '{hosted.learn.page.hide}, im Menü unter Ihrem Namen.',
      [],
      'Sie möchten nur wissen, wie es geht.',
    ],
  },
}
