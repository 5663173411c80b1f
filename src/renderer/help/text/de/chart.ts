import type { ChapterText } from '../helpText.ts'

export const chart: ChapterText = {
  title: 'Einheiten, und wer wo arbeitet',
  intro:
    'Das Organigramm zeigt die Einheiten, wer in ihnen welche Rolle hat und an wen berichtet wird. Die App zeichnet es aus dem, was die Einheiten sagen.',
  picture: 'Ein Organigramm, in dem zwei Rollen unbesetzt sind',
  sections: {
    'chart.read': [
      'Das Organigramm lesen',
      'Jeder Kasten ist eine Einheit mit ihrem Typ, ihrem Namen und ihren Rollen. Eine Rolle, die niemand hat, ist als unbesetzt gekennzeichnet.',
      'Eine Ansicht vom Typ {org.newBoardChart}.',
      [
        'Wählen Sie am Anfang der Leiste, wie viele Ebenen Sie sehen, und unter {chart.peopleOn}, welche Rollen.',
        'Drücken Sie auf eine Einheit und darunter auf {chart.focusHere}, um nur ihren Zweig zu sehen.',
        'Drücken Sie unten auf die Zahlen, um zu lesen, was Aufmerksamkeit braucht.',
      ],
      'Mit zwei Ebenen sehen Sie die Divisionen und ihre Teams, und sonst nichts.',
    ],
    'chart.newUnit': [
      'Eine Einheit hinzufügen',
      'Eine Einheit hat einen Typ, der sagt, welche Rollen sie hat und worin sie stehen darf.',
      '{chart.addShort}, in der Leiste des Organigramms, oder {chart.addInsideShort} unter der Einheit, in der sie stehen soll.',
      [
        'Wählen Sie ihren Typ, und geben Sie ihr einen Namen.',
        'Sagen Sie, welche Bereiche sie betreut.',
        'Drücken Sie auf {chart.addCreate}.',
      ],
      'Ein dritter Bezirk bekommt ein eigenes Team, mit denselben Rollen wie die anderen beiden.',
    ],
    'chart.assign': [
      'Jemandem eine Rolle geben',
      'Sagen Sie, wer eine Rolle hat, ab wann, und für welchen Teil der Zeit.',
      'Drücken Sie auf eine unbesetzte Rolle im Organigramm, oder auf {unit.assign} in den Details einer Einheit.',
      [
        'Suchen Sie die Person.',
        'Geben Sie den ersten Tag an, wenn es nicht heute ist.',
        'Drücken Sie auf {assign.save}.',
        'Um es später zu ändern, drücken Sie im Organigramm auf die Person: {chart.assignmentCorrect}, oder {chart.assignmentEndAsk}.',
      ],
      'Ab März ist Ada für die Hälfte ihrer Zeit Product Owner.',
    ],
    'chart.move': [
      'Eine Einheit verschieben',
      'Ihre Personen, Rollen und Anwendungen gehen mit. Bevor sich etwas ändert, sagt die App, was das mit den Berichtslinien macht. Eine Reorganisation an einem späteren Tag kommt in einen Plan, unter {plan.units}.',
      'Ziehen Sie die Einheit auf eine andere, oder drücken Sie auf sie und darunter auf {unitMove.open}.',
      ['Wählen Sie den neuen Platz.', 'Lesen Sie, was sich ändert.', 'Drücken Sie auf {unitMove.move}.'],
      'District north wechselt von Network zu Field service. Die Leitung dort berichtet dann an jemand anderen.',
    ],
    'chart.lines': [
      'Den Berichtslinien folgen',
      'Ohne weitere Angaben berichten alle an die Leitung der Einheit. Rollen, Einheiten und Personen können eine eigene Linie haben.',
      'Das Menü {chart.linesOn}, in der Leiste des Organigramms.',
      [
        'Drücken Sie auf eine Person, um zu sehen, an wen sie berichtet und wer an sie.',
        'Drücken Sie daneben auf {holder.override}, wenn sie an jemand anderen berichtet, als ihre Rolle sagt.',
      ],
      'Die Stellvertretung berichtet an die Direktorin, alle anderen im Team an ihre Leitung.',
    ],
    'chart.exceptions': [
      'Sehen, was von der Regel abweicht',
      'Eine Einheit kann eine Linie oder eine Rolle haben, die ihr Typ nicht kennt. Das ist erlaubt, und das Organigramm führt es auf.',
      'Das Menü {chart.linesOn}, in der Leiste des Organigramms: {chart.linesExceptions}. Die Liste steht dann neben dem Organigramm.',
      [],
      'Ein Team berichtet an ein Programm statt an seine Division. Tun das vier Teams, stimmt vielleicht der Typ nicht.',
    ],
    'chart.interacts': [
      'Sagen, wie zwei Einheiten zusammenarbeiten',
      'Sie arbeiten gemeinsam an einer Sache, die eine hilft der anderen, oder die eine nutzt, was die andere anbietet.',
      '{interacts.title}, in den Details einer Einheit: {interacts.add}.',
      [],
      'Das Plattformteam bietet einen Dienst an. Die anderen Teams nutzen ihn ohne Besprechung.',
    ],
    'conway.verdict': [
      'Reden die Richtigen miteinander?',
      'Einheiten, deren Anwendungen Daten austauschen, sollten auch miteinander reden. Die Conway-Karte stellt beides nebeneinander und zeigt, wo es nur eines davon gibt.',
      'Eine Ansicht vom Typ {org.newBoardConway}.',
      [
        'Beginnen Sie mit der Liste {conway.toLookAt} neben der Karte.',
        'Geben Sie jeder Anwendung einen Eigentümer: Sonst kann die Karte nicht sagen, wer reden sollte.',
      ],
      'Billing bekommt jede Nacht Daten von Metering, aber die beiden Teams haben nie gesagt, wie sie zusammenarbeiten.',
    ],
    'conway.pair': [
      'Zwei Einheiten ansehen',
      'Für zwei Einheiten sehen Sie, was zwischen ihren Anwendungen läuft und was sie über ihre Zusammenarbeit sagen.',
      'Auf der Conway-Karte: Drücken Sie auf die Zelle oder die Linie zwischen ihnen, oder auf ihre Namen in der Liste daneben.',
      [
        'Lesen Sie, warum das Aufmerksamkeit braucht.',
        'Drücken Sie auf {conway.sayHow}, um festzuhalten, wie sie zusammenarbeiten, oder auf {conway.fine}, wenn sich nichts ändern muss.',
      ],
      'Zwischen zwei Teams laufen drei Schnittstellen. Sie halten fest, dass das eine dem anderen einen Dienst bietet.',
    ],
    'conway.grid': [
      'Die Karte als Raster lesen',
      'Je zwei Einheiten teilen sich eine Zelle, die sagt, wie sie zueinander stehen.',
      '{conway.grid}, in der Leiste der Conway-Karte.',
      ['Wählen Sie unter {conway.byOwner}, wie Einheiten zusammengefasst werden, etwa nach Division.'],
      'Ein Team hat in fast jeder Zelle ein Zeichen: Es muss mit allen reden.',
    ],
    'conway.lines': [
      'Die Karte als Linien lesen',
      'Die Linien zwischen Anwendungen, gezeichnet zwischen den Einheiten, denen sie gehören. Wo niemand gesagt hat, wie sie zusammenarbeiten, ist die Linie gestrichelt.',
      '{conway.lines}, in der Leiste der Conway-Karte.',
      ['Wählen Sie über den Linien, welche Sie sehen: {conway.showAll}, oder {conway.showUnsaid}.'],
      'Jede gestrichelte Linie ist ein Gespräch, das noch aussteht.',
    ],
    'chart.find': [
      'Eine Einheit, eine Person oder sich selbst finden',
      'Das Organigramm geht zu dem, was Sie suchen, und klappt auf, was im Weg ist.',
      '{chart.findShort}, über der Liste der Einheiten neben dem Organigramm. {chart.me} zeigt, wo Sie sind.',
      [],
      'Ein neuer Kollege drückt auf {chart.me} und sieht, an wen er berichtet.',
    ],
    'chart.order': [
      'Einheiten ordnen',
      'Einheiten eines Typs stehen nebeneinander in der Reihenfolge, die Sie ihnen geben.',
      '{chart.moveUp} und {chart.moveDown}, unter der Liste der Einheiten neben dem Organigramm.',
      [],
      'Die Bezirke stehen von Nord nach Süd.',
    ],
    'chart.remove': [
      'Eine Einheit beenden oder löschen',
      'Eine Einheit, die es wirklich gab, beenden Sie besser an einem Tag: Ihr Verlauf bleibt. Löschen Sie sie nur, wenn sie versehentlich angelegt wurde.',
      '{element.removeDelete}, im Menü oben in den Details einer Einheit.',
      [
        'Drücken Sie auf {unitDelete.endButton}, um ihr einen letzten Tag zu geben, oder auf {dialog.deleteFromModelButton}.',
      ],
      'Das Projektbüro endet am 31. Dezember. Bis dahin steht es im Organigramm.',
    ],
  },
}
