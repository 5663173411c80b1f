import type { ChapterText } from '../helpText.ts'

export const roadmap: ChapterText = {
  title: 'Planen, was sich wann ändert',
  intro:
    'Ein Plan sagt, was er einführt, ablöst und ändert, und an welchen Tagen. Die Roadmap bringt alle Pläne auf eine Zeitachse, mit den Anwendungen, die sie betreffen.',
  picture: 'Pläne und Anwendungen entlang der Monate',
  sections: {
    'roadmap.read': [
      'Die Roadmap lesen',
      'Jeder Balken ist ein Plan, eine Anwendung oder eine Schnittstelle, vom ersten bis zum letzten Tag. Ein kleines Zeichen sagt, dass eine Prüfung etwas gefunden hat.',
      'Die Seite {common.roadmap}.',
      [
        'Wählen Sie Wochen, Monate, Quartale oder Jahre, oder drücken Sie auf {kit.axis.fit}, um alles zu sehen.',
        'Ziehen Sie die Linie des Tages, um zu sehen, wie das Board dann aussieht.',
      ],
      'Im Sommer laufen zwei Systeme nebeneinander. Die Roadmap zeigt, wie lange.',
    ],
    'roadmap.reader': [
      'Über eine Zeile lesen',
      'Drücken Sie auf einen Namen, und daneben steht, was es ist, welche Pläne es nennen und was dazugehört.',
      'Die Seite {common.roadmap}.',
      [],
      'Drücken Sie auf „Meter bench“: Sie verschwindet 2034, und kein Plan ersetzt sie.',
    ],
    'plan.new': [
      'Einen Plan anlegen',
      'Nennen Sie ihn nach dem, was danach anders ist. Der Rest darf wachsen.',
      '{roadmap.newPlan}, auf der Seite {common.roadmap}.',
      [
        'Geben Sie dem Plan einen Namen.',
        'Geben Sie ihm unter {plan.window} einen ersten und einen letzten Tag, wenn Sie sie kennen.',
        'Fügen Sie hinzu, was er einführt, ablöst oder ändert.',
      ],
      '„Weg von der Briefpresse“, von Januar bis Juni.',
    ],
    'plan.open': [
      'Einen Plan zu Ende bringen',
      'Die Seite eines Plans enthält alles über ihn und sagt, was für den nächsten Schritt noch fehlt: ein Tag, ein Eigentümer, eine angenommene Entscheidung.',
      'Drücken Sie auf einen Plan in der Roadmap, dann auf {roadmap.openPlan}.',
      [
        'Bringen Sie in Ordnung, was den nächsten Schritt aufhält.',
        'Drücken Sie oben auf den nächsten Schritt.',
      ],
      'Zwei Punkte stehen der Vereinbarung im Weg. Einer ist der Eigentümer: Den finden Sie am selben Tag.',
    ],
    'plan.interfaces': [
      'Die Schnittstellen mit umziehen',
      'Tritt eine Anwendung an die Stelle einer anderen, zieht jede Schnittstelle an einem Tag um. Der Plan zählt, welche noch keinen haben.',
      '{plan.interfaces}, auf der Seite des Plans.',
      ['Sagen Sie, wohin sie umzieht.', 'Geben Sie ihr einen Tag, oder drücken Sie auf {plan.giveTheRest}.'],
      'Am alten System hängen sechs Schnittstellen. Vier ziehen im März um, die letzten beiden im Mai.',
    ],
    'plan.replace': [
      'Eine Anwendung ersetzen',
      'Sagen Sie, was geht, was kommt, und von wann bis wann beide laufen. Die App legt den Plan an, mit seinen Meilensteinen.',
      '{field.replace}, in den Details einer Anwendung.',
      [
        'Wählen Sie eine neue Anwendung, oder eine, die es schon gibt.',
        'Geben Sie die beiden Tage an.',
        'Drücken Sie auf {replace.start}.',
      ],
      'Die neue Rechnungsvorschau kommt im April; bis Juli läuft die alte mit.',
    ],
    'roadmap.findings': [
      'Sehen, was nicht zusammenpasst',
      'Die Roadmap nennt, was ihren Tagen widerspricht, etwa eine Anwendung, die verschwindet, während andere sie noch nutzen.',
      '{frame.checks}, unten auf der Seite {common.roadmap}.',
      [],
      'Eine Plattform fällt im Juni weg, und eine Anwendung darauf bleibt bis Dezember.',
    ],
    'plan.initiative': [
      'Einen Plan den Bereichen darüber zeigen',
      'Eine Initiative steht auch auf den Roadmaps der Bereiche darüber, bis hinauf zur Organisation.',
      '{plan.initiativeTurnOn}, im Menü auf der Seite des Plans.',
      [],
      'Die Geschäftsführung sieht acht Initiativen und nicht alle sechzig Pläne.',
    ],
    'plan.shift': [
      'Alle Tage eines Plans verschieben',
      'Meilensteine und Termine verschieben sich gemeinsam, um so viele Tage, wie Sie sagen.',
      '{roadmap.shift}, auf der Seite des Plans.',
      [],
      'Der Lieferant ist drei Wochen zu spät. Der Plan also auch, in einem Schritt.',
    ],
  },
  background: [
    {
      title: 'Die Schritte eines Plans',
      text: `Ein Plan geht von **{plan.draft}** zu **{plan.agreed}**, **{plan.running}** und **{plan.done}**. Jeder Schritt verlangt etwas mehr:

- Um vereinbart zu sein, hat er einen Eigentümer, Tage und angenommene Entscheidungen.
- Um zu laufen, ist sein erster Tag gekommen.
- Um fertig zu sein, ist alles, was er nennt, gekommen, gegangen oder umgezogen.

Er kann auch **{plan.abandoned}** sein. Dann bleibt er lesbar, und seine Tage, die noch bevorstanden, entfallen.`,
    },
  ],
}
