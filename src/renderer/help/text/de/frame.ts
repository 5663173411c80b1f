import type { ChapterText } from '../helpText.ts'

export const frame: ChapterText = {
  title: 'Sich zurechtfinden',
  intro:
    'Eine Organisation ist ein Baum von Bereichen: Domänen, Programme, Teams. Jeder Bereich hat eine Startseite, eigene Ansichten und die Entscheidungen, Beobachtungen und Pläne, die dazugehören. Die beiden Leisten oben sind überall gleich.',
  picture: 'Die Startseite eines Bereichs, zwischen dem Baum und den Leisten',
  worked: {
    title: 'von der Organisation zu einer Anwendung',
    steps: [
      'Drücken Sie {key:Mod+K} und geben Sie „meter“ ein.',
      'Wählen Sie die Anwendung **Meter register**. Das Board, auf dem sie steht, öffnet sich, und die Karte ist ausgewählt.',
      'Lesen Sie daneben, was über sie bekannt ist. Drücken Sie dann in der Leiste oben auf den Namen des Bereichs, um zu sehen, was dort noch liegt.',
      'Drücken Sie auf {shell.back}, um dorthin zurückzukehren, wo Sie waren.',
    ],
  },
  sections: {
    'home.read': [
      'Die Startseite eines Bereichs lesen',
      'Eine Startseite sagt, was dieser Teil der Organisation ist, welche Einheit sich um ihn kümmert, was Aufmerksamkeit braucht und was hier aufbewahrt wird. Jede Zeile ist ein Weg hinein.',
      '{frame.home}, der erste Reiter in der zweiten Leiste.',
      [],
      'Die Startseite von Metering zeigt, dass ein Befund behoben werden muss. Drücken Sie darauf, und Sie sehen, welcher es ist und was zu tun ist.',
    ],
    'frame.find': [
      'Alles finden',
      'Eine Suche findet Bereiche, Anwendungen, Personen, Entscheidungen, Texte und Befehle, in jedem Bereich, den Sie lesen dürfen.',
      '{frame.find}, in der Mitte der ersten Leiste.',
      [
        'Geben Sie einen Namen, eine Nummer oder ein Wort aus einem Text ein.',
        'Gehen Sie mit den Pfeiltasten durch das, was gefunden wurde; das Gewählte sehen Sie neben der Liste.',
        'Drücken Sie {key:Enter}, um dorthin zu gehen.',
      ],
      'Sie erinnern sich an eine Entscheidung über Zählerstände, aber nicht daran, wo sie gefallen ist. „readings“ findet sie.',
      '{key:Mod+K}',
    ],
    'frame.tree': [
      'Den Bereichsbaum nutzen',
      'Der Baum zeigt, wie die Bereiche ineinander liegen und wie viel jeder enthält. Darunter stehen die Seiten der ganzen Organisation.',
      'Links. {frame.treeToggle} in der ersten Leiste blendet ihn ein und aus.',
      [
        'Drücken Sie auf einen Bereich, um zu seiner Startseite zu gehen.',
        'Wählen Sie {org.treeWithWork}, um Bereiche wegzulassen, in denen nichts liegt.',
        'Zeigen Sie auf einen Bereich und drücken Sie auf die Punkte für alles, was sich mit ihm tun lässt.',
      ],
      'Sie suchen das Team, das für Rechnungen zuständig ist: Geben Sie in {frame.findScope} „bill“ ein.',
      '{key:Mod+\\}',
    ],
    'frame.places': [
      'Zu Entscheidungen, Beobachtungen und Plänen gehen',
      'Was ein Bereich neben seinen Ansichten aufbewahrt, hat einen eigenen Ort. Diese Orte stehen rechts in der zweiten Leiste, in jedem Bereich in derselben Reihenfolge.',
      '{common.documentation}, {common.decisions}, {common.observations} und {common.roadmap}, und die übrigen unter {frame.more}.',
      [],
      'Sie sehen das Board von Billing an und drücken auf {common.decisions}, um zu erfahren, was dort entschieden wurde.',
    ],
    'scope.new': [
      'Einen Bereich anlegen',
      'Legen Sie für jeden Teil, der eigene Arbeit hat, einen Bereich an: eine Domäne, ein Programm, ein Team. Ein Name genügt.',
      '{picker.newScope}, auf der Startseite des Bereichs, in dem er liegen soll.',
      [
        'Geben Sie den Namen ein.',
        'Sagen Sie, worunter er liegt und, wenn Sie es wissen, von welchem Typ er ist und welche Einheit ihn betreut.',
        'Haken Sie {picker.withBoard} an, wenn Sie gleich zeichnen möchten.',
      ],
      'Unter Customers legen Sie für jedes der vier Teams einen Bereich an.',
    ],
    'frame.newView': [
      'Eine Ansicht anlegen',
      'Eine Ansicht zeigt den Bereich von einer Seite. Manche zeichnen Sie selbst, andere zeichnet die App aus dem, was der Bereich enthält; sie bleiben von allein aktuell.',
      '{frame.newView}: das Plus hinter den Reitern der Ansichten.',
      [
        'Wählen Sie, was Sie sehen möchten: eine Landschaft von Anwendungen, ein Blatt mit Fähigkeiten, ein Organigramm, eine Technologielandschaft, eine Karte oder eine Zeichnung.',
        'Geben Sie der Ansicht einen Namen.',
      ],
      'Für eine Besprechung über veraltete Systeme legen Sie eine Technologielandschaft an. Sie ist schon gefüllt, wenn sie sich öffnet.',
    ],
    'scope.settings': [
      'Ändern, was ein Bereich über sich sagt',
      'Name, Beschreibung, Typ, Links und der Platz im Baum. Jedes Feld gilt, sobald Sie es verlassen, und lässt sich rückgängig machen.',
      '{frame.more}, dann {settings.title}.',
      [],
      'Das Team hat einen neuen Namen. Ändern Sie ihn hier, und er stimmt im Baum, auf der Startseite und auf Bildern.',
    ],
    'frame.activity': [
      'Sehen, was getan wurde',
      'Eine Liste der letzten Schritte und wer sie gemacht hat: Sie, jemand aus dem Team oder ein Agent.',
      '{shell.activity}, in der ersten Leiste.',
      ['Drücken Sie auf eine Zeile, um zur Änderung zu gehen.'],
      'Nach der Mittagspause sehen Sie, dass ein Kollege zwei Karten verschoben und eine Entscheidung angenommen hat.',
    ],
    'frame.undo': [
      'Einen Schritt zurücknehmen',
      'Alles, was Sie an einem Bereich tun, ist ein Schritt, der sich rückgängig machen lässt, auch ein großer. Eine Änderung, die auch andere Bereiche betraf, sagt, warum das hier nicht geht.',
      '{menu.undo} und {menu.redo}, in der ersten Leiste.',
      [],
      'Das aufgeräumte Board ist nicht besser geworden. Ein Druck, und jede Karte steht wieder an ihrem Platz.',
      '{key:Mod+Z} macht rückgängig, {key:Mod+Shift+Z} stellt wieder her',
    ],
    'frame.shortcutsSheet': [
      'Alle Tasten sehen',
      'Eine Übersicht nennt die Tastenkürzel, die überall gelten, und die eines Boards.',
      '{menu.shortcuts}, im Menü {frame.help}.',
      [],
      'Sie gruppieren den ganzen Tag Karten und sehen nach, ob es auch mit der Tastatur geht.',
      '{key:?}',
    ],
    'prefs.page': [
      'Die App für sich einrichten',
      'Sprache, hell oder dunkel, Textgröße, wie eng Zeilen stehen und was Boards zeigen. Diese Einstellungen gelten nur für Sie, und sofort.',
      '{menu.preferences}, im Menü {menu.file}, auf einem Mac im Menü der App. In einem Browser steht dieses Menü am Ende der ersten Leiste.',
      [],
      'Sie zeigen Ihren Bildschirm in einem hellen Raum: Wählen Sie {menu.themeLight} und einen größeren Text.',
      '{key:Mod+,}',
    ],
    'frame.back': [
      'Dorthin zurück, wo Sie waren',
      'Die App merkt sich, wo Sie gewesen sind und was dort ausgewählt war.',
      '{shell.back} und {shell.forward}, am Anfang der ersten Leiste.',
      [],
      'Von einem Board sind Sie einem Link zu einer Entscheidung gefolgt. {shell.back} bringt Sie wieder zum Board.',
      '{key:Cmd+[|Alt+Left} und {key:Cmd+]|Alt+Right}, in der Desktop-App',
    ],
    'frame.help': [
      'Die Hilfe an der richtigen Stelle öffnen',
      'Die Hilfe öffnet sich beim Text über den Bildschirm, auf dem Sie sind. Ein Fragezeichen an einem Panel öffnet, was über dieses Panel gesagt ist.',
      'Das Fragezeichen in der ersten Leiste: {frame.helpHere}.',
      [],
      'Sie sehen zum ersten Mal eine Roadmap. Drücken Sie auf das Fragezeichen und lesen Sie, was die Balken bedeuten.',
      '{key:F1}',
    ],
    'frame.textSize': [
      'Den Text größer oder kleiner machen',
      'Leisten, Panels, Listen und Seiten folgen der Schriftgröße, die Sie wählen. Ein Board behält seine eigene Schrift: Zoomen Sie hinein, um es zu lesen.',
      'Die beiden Buchstaben A in der ersten Leiste.',
      [],
      'Am Beamer vergrößern Sie auf 125 %.',
    ],
    'frame.share': [
      'Jemandem einen Link hierher schicken',
      'Wer dieselbe Arbeit öffnen darf, kommt genau dorthin, wo Sie gerade hinsehen.',
      '{menu.shareLink}, im Menü {menu.file}. In einem Browser steht dieses Menü am Ende der ersten Leiste.',
      [],
      'Sie bitten eine Kollegin, sich eine Entscheidung anzusehen, und schicken ihr den Link statt einer Erklärung.',
    ],
    'scope.move': [
      'Einen Bereich verschieben',
      'Ein Bereich kann an einen anderen Platz im Baum, mit allem, was in ihm und unter ihm liegt. Links zur alten Adresse gelten dann nicht mehr.',
      '{org.rowMove}, im Menü des Bereichs im Baum.',
      ['Wählen Sie den Bereich, unter dem er liegen soll.'],
      'Ein Team wechselt von Customers zu Field service und nimmt seine Boards und Pläne mit.',
    ],
    'scope.remove': [
      'Einen Bereich entfernen',
      'Er verschwindet mit allem darin und mit jedem Bereich darunter. Speichern Sie vorher eine Kopie, wenn Sie nicht sicher sind.',
      '{org.rowDelete}, im Menü des Bereichs im Baum.',
      [],
      'Der Bereich, in dem Sie etwas ausprobiert haben, wird nicht mehr gebraucht.',
    ],
    'scope.servedBy': [
      'Sagen, welche Einheit sich um einen Bereich kümmert',
      'Dann nennt die Startseite, wem dieser Teil gehört, und die Prüfungen können melden, wenn es niemand ist.',
      '{org.servedBy}, auf der Startseite des Bereichs.',
      ['Drücken Sie auf {org.servedByAdd}.', 'Wählen Sie eine Einheit.'],
      'Das Metering team betreut Metering, also gehört diese Domäne seiner Leitung.',
    ],
  },
  background: [
    {
      title: 'Bereiche, und was sie teilen',
      text: `Jeder Bereich führt seine eigenen Einträge. Trotzdem muss nichts zweimal aufgeschrieben werden:

- Eine Anwendung, eine Einheit oder eine Funktion ist **in einem Bereich definiert**. Andere Bereiche können sie auch zeichnen und folgen dann dieser Definition: Ein neuer Name steht überall.
- Entscheidungen und Prinzipien eines Bereichs **gelten auch in den Bereichen darunter**.
- Pläne eines Bereichs stehen auch in den Bereichen darüber, sobald sie eine Initiative sind.

Die Seiten unter {frame.acrossOrganisation} lesen alle Bereiche zugleich.`,
    },
  ],
}
