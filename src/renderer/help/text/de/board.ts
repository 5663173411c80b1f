import type { ChapterText } from '../helpText.ts'

export const board: ChapterText = {
  title: 'Eine Landschaft zeichnen',
  intro:
    'Eine Landschaft zeigt die Anwendungen eines Bereichs, wer sie nutzt und was zwischen ihnen läuft. Sie setzen die Karten; die App findet den Weg für die Linien.',
  picture: 'Ein Board, daneben die Details der ausgewählten Karte',
  worked: {
    title: 'Ihre ersten drei Karten',
    steps: [
      'Legen Sie eine Landschaft an: Drücken Sie auf {frame.newView}, das Plus hinter den Reitern, und wählen Sie {org.newBoardLandscape}.',
      'Drücken Sie auf {bar.add}, wählen Sie {kind.application}, geben Sie **Abrechnung** ein und drücken Sie {key:Enter}. Fügen Sie ebenso **Kundenportal** und **Zählerregister** hinzu.',
      'Zeigen Sie auf Zählerregister, und ziehen Sie von seinem Rand zu Abrechnung. Drücken Sie an der Linie auf {edge.labelHint}, und schreiben Sie, was über sie geht: **Zählerstände**.',
      'Drücken Sie auf {bar.arrange} und wählen Sie {bar.tidy}.',
    ],
  },
  sections: {
    'board.add': [
      'Eine Karte hinzufügen',
      'Geben Sie einen Namen ein, und die App sieht nach, ob es das Element schon gibt. Auch was ein anderer Bereich definiert, können Sie hier zeichnen, ohne es noch einmal aufzuschreiben.',
      '{bar.add}, links in der Leiste über dem Board.',
      [
        'Wählen Sie, was es ist, etwa {kind.application}, und geben Sie den Namen ein. Mit {key:Tab} lässt sich die Art noch wechseln.',
        'Wählen Sie, was gefunden wurde, oder drücken Sie {key:Enter} für etwas Neues.',
        'Ziehen Sie die Karte an ihren Platz. Menschen, Zugänge und Systeme von außen haben eigene Flächen an den Rändern.',
      ],
      'Sie fügen „Land register“ hinzu, das der Gemeinde gehört, und ziehen es nach {zone.externalSystems}.',
    ],
    'board.connect': [
      'Zwei Karten verbinden',
      'Eine Linie sagt, dass etwas von der einen zur anderen geht: Daten, ein Aufruf, eine Datei, ein Anruf.',
      'Am Rand einer Karte.',
      [
        'Zeigen Sie auf die Karte, bei der es beginnt.',
        'Ziehen Sie von ihrem Rand zur anderen Karte, und lassen Sie los.',
        'Drücken Sie an der Linie auf {edge.labelHint}, und schreiben Sie in wenigen Worten, was über sie geht.',
      ],
      'Von Reading collector zu Meter register: „readings“.',
    ],
    'board.tidy': [
      'Das Board aufräumen',
      'Die App setzt alle Karten und Linien neu, mit kurzen Linien, die sich wenig kreuzen. Es ist ein Schritt, der sich rückgängig machen lässt.',
      '{bar.tidy}, unter {bar.arrange}.',
      [
        'Wählen Sie eine Richtung und den Abstand zwischen den Karten.',
        'Sagen Sie, was stehen bleiben muss, etwa Domänengruppen oder von Hand gezeichnete Linien.',
        'Drücken Sie auf {bar.tidy}.',
      ],
      'Nach einem Workshop mit vierzig Karten ist das Board ein Knäuel. Räumen Sie es zuerst auf, und rücken Sie dann drei Karten von Hand zurecht.',
    ],
    'board.group': [
      'Karten zu einer Gruppe machen',
      'Eine Domänengruppe ist eine Fläche mit Namen um Karten, die zusammengehören.',
      'Das Menü der ausgewählten Karten: {menu.groupIntoDomainGroup}.',
      [
        'Halten Sie {key:Shift} gedrückt und drücken Sie auf jede Karte.',
        'Öffnen Sie mit der rechten Maustaste das Menü und wählen Sie {menu.groupIntoDomainGroup}.',
        'Geben Sie der Gruppe einen Namen. Später können Sie Karten hinein- und herausziehen.',
      ],
      'Photo reader und Reading collector kommen zusammen in die Gruppe „Reading“.',
    ],
    'board.inside': [
      'In eine Anwendung hineinsehen',
      'Eine Anwendung kann eine eigene Ansicht mit ihren Containern haben: den Oberflächen, Diensten und Speichern, aus denen sie besteht.',
      'Das Menü einer Anwendung: {menu.createContainer}, oder {menu.openContainer}, wenn es schon welche gibt.',
      [
        'Fügen Sie die Container hinzu, und verbinden Sie sie miteinander.',
        'Ziehen Sie das Ende einer Linie von außen auf den Container, der antwortet.',
      ],
      'In Meter register zeichnen Sie das Register selbst, seine Suche und den nächtlichen Import.',
      '{key:Mod+ArrowDown} geht hinein, {key:Mod+ArrowUp} wieder hinaus',
    ],
    'board.show': [
      'Wählen, was die Karten erzählen',
      'Beschreibungen, Statuszeichen, Lebensphase, Worte an Linien: Zeigen Sie, was in diesem Gespräch zählt, und lassen Sie den Rest weg.',
      '{bar.show}, in der Leiste über dem Board.',
      [],
      'Für die Geschäftsführung blenden Sie die Worte an den Linien aus und lassen die Statuszeichen stehen.',
    ],
    'board.colour': [
      'Das Board nach einer Frage färben',
      'Stellen Sie dem ganzen Board eine Frage: Wem gehört es, in welcher Lebensphase ist es, worauf läuft es? Die Legende unten sagt, was jede Farbe bedeutet.',
      '{kit.colour}, in der Leiste über dem Board.',
      [
        'Wählen Sie eine Frage.',
        'Drücken Sie in der Legende auf {kit.key.keep}, wenn alle das Board so sehen sollen.',
      ],
      'Nach Eigentümer gefärbt, fallen die beiden Anwendungen auf, die niemandem gehören.',
    ],
    'board.day': [
      'Einen anderen Tag ansehen',
      'Das Board kann zeigen, wie es nach einem Plan aussieht oder wie es früher war. Sie sehen nur hin: Es ändert sich nichts.',
      '{kit.day}, in der Leiste über dem Board.',
      [
        'Wählen Sie einen der Tage, die hier zählen, oder {kit.day.choose}.',
        'Drücken Sie im Hinweis auf {frame.lookingToday}, um zurückzukehren, oder auf {frame.lookingKeep}, damit die Ansicht immer diesen Tag zeigt.',
      ],
      'Am 1. Januar 2035 ist die Meter bench weg, und eine Linie endet noch bei ihr.',
    ],
    'board.picture': [
      'Ein Bild speichern',
      'Statt eines Screenshots: das ganze Board, wie es steht, mit einer Legende und auf Wunsch mit einem Streifen für Titel, Autor und Datum.',
      '{bar.export}, rechts in der Leiste über dem Board, oder {chart.export} über anderen Ansichten.',
      [
        'Wählen Sie, was mitgeht: Beschriftungen, Legende, eine Liste aller Linien.',
        'Drücken Sie auf {export.confirm}.',
      ],
      'Für die Folien von morgen speichern Sie das Board in hellen Farben, ohne Worte an den Linien.',
      '{key:Mod+P}',
    ],
    'board.align': [
      'Karten ausrichten',
      'Bringen Sie die Kanten oder Mitten mehrerer Karten auf eine Linie, oder geben Sie ihnen gleichen Abstand.',
      'Das Menü der ausgewählten Karten: {menu.align} und {menu.distribute}.',
      [],
      'Vier Karten stehen fast auf einer Höhe. Wählen Sie sie aus, und richten Sie ihre Oberkanten aus.',
    ],
    'board.copy': [
      'Karten kopieren',
      'Kopieren Sie Karten mit den Linien dazwischen, auf dieses Board oder ein anderes.',
      'Das Menü der ausgewählten Karten.',
      [],
      'Sie kopieren die Gruppe „Reading“ auf ein neues Board für das Projekt.',
      '{key:Mod+C} kopiert, {key:Mod+V} fügt ein, {key:Mod+D} dupliziert',
    ],
    'board.find': [
      'Eine Karte auf diesem Board finden',
      'Die Suche liest Namen, Kategorien, Hersteller und Technologien.',
      '{bar.find}, rechts in der Leiste über dem Board.',
      [],
      'Wo steht alles, was mit Java gebaut ist? Geben Sie „java“ ein.',
    ],
    'board.remove': [
      'Eine Karte wegnehmen oder löschen',
      'Nehmen Sie eine Karte von diesem Board, und das Element bleibt im Bereich und auf anderen Boards. Oder löschen Sie es überall, mit seinen Linien. Die App fragt, was Sie meinen.',
      'Das Menü einer Karte: {menu.removeFromDiagram} oder {menu.deleteFromModel}.',
      [],
      'Billing ist für diesen Bereich wichtig, aber nicht auf diesem Board: Nehmen Sie die Karte weg.',
      '{key:Delete}',
    ],
    'board.route': [
      'Eine Linie selbst führen',
      'Linien finden ihren Weg um Karten herum von allein. Wissen Sie es besser, ziehen Sie einen Knick; die Linie bleibt dann, wie Sie sie gezeichnet haben.',
      'Das Menü einer Linie.',
      [
        'Wählen Sie die Linie aus und ziehen Sie einen ihrer Griffe.',
        'Wählen Sie {menu.resetRoute}, damit die App den Weg wieder selbst sucht.',
      ],
      'Zwei Linien liegen so dicht, dass sie wie eine aussehen. Ziehen Sie eine zur Seite.',
    ],
    'board.view': [
      'Eine Ansicht umbenennen, duplizieren oder löschen',
      'Ein Duplikat kann den Bereich auch so zeigen, wie er an einem anderen Tag sein wird.',
      'Der Pfeil am Reiter der Ansicht.',
      [],
      'Aus „Metering today“ machen Sie mit {menu.duplicateDiagramAsOf} „Metering in 2035“.',
    ],
    'board.zoom': [
      'Zoomen und verschieben',
      'Von weitem lesen Sie Namen und Farben, aus der Nähe alles andere.',
      'Die Leiste unten links auf dem Board.',
      [],
      'Sie finden Ihre Karten nicht mehr: {kit.dock.fit} zeigt das ganze Board.',
      '{key:Shift+1} zeigt alles, {key:Shift+2} ist die wahre Größe',
    ],
  },
  background: [
    {
      title: 'Die Flächen einer Landschaft',
      text: `Eine Landschaft hat eine Mitte und vier Bänder darum herum.

- **{zone.actors}**: wer mit den Systemen arbeitet.
- **{zone.inputChannels}**: wie sie hereinkommen, etwa über eine Website oder eine Telefonleitung.
- **{zone.landscape}**: die Anwendungen selbst.
- **{zone.externalSystems}**: Systeme von anderen.
- **{zone.management}**: worauf sich alles stützt, etwa Anmeldung oder Datensicherung.

Ziehen Sie am Rand eines Bandes, um ihm mehr Platz zu geben.`,
    },
  ],
}
