import type { ChapterText } from '../helpText.ts'

export const sheet: ChapterText = {
  title: 'Aufschreiben, was Sie tun',
  intro:
    'Ein Blatt zeigt alles, was ein Bereich können muss, wer auch immer es tut und womit. Schreiben Sie es als Namen, sehen Sie, was es abdeckt, oder lesen Sie es als Poster.',
  picture: 'Ein Blatt: oben die Kundenreise, darunter die Gebiete',
  worked: {
    title: 'vom leeren Blatt zu zwölf Fähigkeiten',
    steps: [
      'Legen Sie mit {frame.newView} ein Blatt an, und wählen Sie {sheet.reading.names}.',
      'Benennen Sie ein Gebiet: **Kunden helfen**. Drücken Sie {key:Enter} und benennen Sie die erste Fähigkeit: **Anrufe annehmen**.',
      'Schreiben Sie weiter. {key:Enter} beginnt die nächste, {key:Tab} eine, die in der letzten liegt.',
      'Wählen Sie {sheet.reading.coverage}, um zu sehen, was noch nichts abdeckt.',
    ],
  },
  sections: {
    'sheet.names': [
      'Fähigkeiten benennen und ordnen',
      'Schreiben Sie auf, was Sie tun, so schnell Sie tippen können. Ein Gebiet enthält Gruppierungen, und diese enthalten Fähigkeiten.',
      '{sheet.reading.names}, in der Leiste eines Blatts.',
      [
        'Drücken Sie auf das Plus an einem Gebiet, und geben Sie einen Namen ein.',
        'Drücken Sie {key:Enter} für die nächste, oder {key:Tab} für eine, die darin liegt.',
        'Ziehen Sie eine Zeile an einen anderen Platz.',
      ],
      'In „Verbrauch messen“ schreiben Sie: Zähler pflegen, Stände ablesen, Fehler finden.',
      '{key:F2} benennt um, {key:Escape} hört auf',
    ],
    'sheet.select': [
      'Sagen, wer es tut, und womit',
      'Zu jeder Fähigkeit können Sie sagen, welche Anwendungen sie unterstützen und welche Einheit für sie einsteht. Steht dort nur eine Einheit, erledigen Menschen sie von Hand. Unter {sheet.ratings} sagen Sie, wie viel sie zählt und wie gut Sie darin sind.',
      'Das Panel an der Seite, wenn eine Fähigkeit ausgewählt ist.',
      [],
      '„Answer calls“ wird von Contact desk unterstützt, und das Contact team steht dafür ein.',
    ],
    'sheet.colour': [
      'Das Blatt nach einer Frage färben',
      'Sehen Sie, was jede Fähigkeit abdeckt, wer für sie einsteht oder wie gut Sie darin sind. Die Legende zählt mit.',
      '{kit.colour}, in der Leiste eines Blatts.',
      [],
      'Rot ist, was nichts abdeckt. Es stellt sich heraus, dass es ein ganzes Gebiet ist.',
    ],
    'sheet.journey': [
      'Eine Kundenreise zeichnen',
      'Über den Gebieten kann ein Blatt eine Kundenreise zeigen: die Phasen und Schritte, die jemand durchläuft, mit einer Bahn für alle, die mitwirken.',
      '{sheet.newJourney}, über den Namen eines Blatts. Gibt es schon eine, klappt {sheet.journey} in der Leiste sie auf.',
      [
        'Benennen Sie die Phasen.',
        'Fügen Sie in einer Phase einen Schritt hinzu, und sagen Sie, wer ihn macht.',
      ],
      'Einziehen, Wasser bekommen, den Verbrauch sehen, die Rechnung bezahlen.',
    ],
    'sheet.domains': [
      'Eine Funktion an eine Domäne übergeben',
      'Ein Bereich kann, was er zu tun hat, an einen Bereich darunter übergeben, der es dann auf einem eigenen Blatt übernimmt.',
      '{sheet.handedTo}, im Panel an der Seite.',
      [],
      'Die Organisation übergibt „Keep the meters“ an Metering. Dort steht es als übernommen.',
    ],
    'map.open': [
      'Lücken und Überschneidungen finden',
      'Eine Funktionskarte stellt, was Sie tun, Ihren Anwendungen gegenüber. Leere Zeilen sind Lücken, Zeilen mit vielen Zeichen sind Überschneidungen.',
      '{sheet.reading.coverage}, in der Leiste eines Blatts, oder eine Ansicht vom Typ {org.newBoardMap}.',
      [
        'Wählen Sie, welche Funktionen Sie sehen möchten: alle, die Lücken oder die Überschneidungen.',
        'Wählen Sie eine Zelle, und drücken Sie {key:Space}, um zu sagen, dass die Anwendung die Funktion unterstützt. Dieselbe Taste nimmt es zurück.',
      ],
      'Drei Anwendungen verschicken Briefe. Müssen das alle drei?',
    ],
    'sheet.find': [
      'Einen Namen auf dem Blatt finden',
      'Geben Sie einen Teil eines Namens ein, und gehen Sie durch, was gefunden wurde.',
      '{sheet.findWord}, in der Leiste eines Blatts.',
      [],
      'Das Poster hat neunzig Kacheln, und Sie suchen „Rechnung“.',
    ],
    'sheet.stakeholders': [
      'Zeigen, für wen Sie es tun',
      'Stakeholder sind die, für die Sie arbeiten oder denen Sie Rechenschaft schulden: Kunden, Behörden, Partner. Sie stehen in Gruppen neben den Gebieten.',
      '{sheet.stakeholders}, in der Leiste über den Namen.',
      ['Fügen Sie eine Gruppe hinzu, und darin die Stakeholder.'],
      'Haushalte, elf Gemeinden und die Aufsicht.',
    ],
    'sheet.settings': [
      'Ein Blatt einrichten',
      'Wählen Sie, welche Gebiete und Bahnen ein Blatt zeichnet, in welcher Reihenfolge, und ob es die Stakeholder zeigt.',
      '{sheet.settings}, im Menü am Ende der Leiste.',
      [],
      'Für eine Division legen Sie ein Blatt mit nur ihren zwei Gebieten an.',
    ],
  },
  background: [
    {
      title: 'Gebiete, Gruppierungen, Fähigkeiten und Schritte',
      text: `- Ein **Gebiet** ist ein großer Teil dessen, was Sie tun.
- Eine **Gruppierung** enthält Fähigkeiten, die zusammengehören.
- Eine **Fähigkeit** ist etwas, was Sie können. Sie sagt nichts darüber, wer es tut oder womit, und bleibt daher wahr, wenn sich die Organisation ändert.
- Ein **Schritt** steht in einer Kundenreise und sagt, in welcher Reihenfolge jemand Ihnen begegnet.`,
    },
  ],
}
