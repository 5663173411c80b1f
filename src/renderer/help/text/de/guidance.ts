import type { ChapterText } from '../helpText.ts'

export const guidance: ChapterText = {
  title: 'Prinzipien, Themen und Bausteine',
  intro:
    'Drei Wege, viele Bereiche gleich wählen zu lassen. Ein Prinzip sagt, wie entschieden wird, ein Thema zieht sich durch die Organisation, und ein Baustein ist ein Bedarf, der einmal für alle gelöst wird.',
  picture: 'Die Prinzipien einer Organisation',
  sections: {
    'principles.read': [
      'Sehen, welche Prinzipien gelten',
      'Ein Prinzip gilt in seinem eigenen Bereich und in allen Bereichen darunter. Sie sehen auch, wie oft es angeführt wird und ob es sich bewährt hat.',
      '{frame.principles}, unter {frame.acrossOrganisation} im Bereichsbaum.',
      [],
      '„One place gives out each fact“ wurde für die Organisation geschrieben und gilt für Ihr Team.',
    ],
    'principles.write': [
      'Ein Prinzip schreiben',
      'Schreiben Sie ein oder zwei Sätze, denen jemand widersprechen könnte, und was sie verlangen.',
      '{principles.new}, auf der Seite {frame.principles}.',
      [
        'Schreiben Sie die Aussage auf, und was sie verlangt.',
        'Sagen Sie, ob Entscheidungen davon abweichen dürfen.',
        'Besprechen Sie es, und drücken Sie auf {principles.accept}.',
      ],
      '„Say it in plain words“ verlangt, dass ein Nachbar jeden Brief lesen kann.',
    ],
    'principles.cite': [
      'Auf ein Prinzip verweisen',
      'Eine Entscheidung kann einem Prinzip folgen oder mit einem Grund davon abweichen. Eine Beobachtung kann sagen, dass es zutraf, hinderte oder fehlte.',
      '{principles.cite}, bei einer Entscheidung, einem Plan, einer Anwendung oder einer Beobachtung.',
      [],
      'Die Entscheidung für den eigenen Speicher stützt „Keep no more than you need“.',
    ],
    'topics.read': [
      'Einem Thema folgen',
      'Ein Thema betrifft viele Bereiche und gehört zu keinem. Es kann eigene Prinzipien und Bausteine haben, die überall gelten, wo es eine Rolle spielt.',
      '{frame.topics}, unter {frame.acrossOrganisation} im Bereichsbaum.',
      [],
      '„Data protection“ betrifft Customers und Metering. Beide sehen die Prinzipien dazu.',
    ],
    'topics.link': [
      'Sagen, dass ein Thema einen Bereich betrifft',
      'Der Bereich bekommt dann, was das Thema enthält. Sie können sagen, von wann bis wann.',
      '{topics.addTopic}, auf der Startseite des Bereichs.',
      ['Wählen Sie ein oder mehrere Themen.', 'Drücken Sie auf {topics.chooseAdd}.'],
      'Das Projekt für stündliche Zählerstände greift an seinem ersten Tag „Data protection“ auf.',
    ],
    'blocks.read': [
      'Einen Baustein finden',
      'Ein Baustein ist etwas, was mehrere Stellen brauchen, mit den Anforderungen und den Optionen dafür. Sehen Sie, wer sie verglichen und was man gewählt hat.',
      '{frame.buildingBlocks}, unter {frame.acrossOrganisation} im Bereichsbaum.',
      [],
      'Sie müssen Nachrichten austauschen. Zwei Teams haben schon vier Produkte verglichen.',
    ],
    'blocks.require': [
      'Sagen, was gebraucht wird',
      'Schreiben Sie auf, was eine Lösung können muss, und wie viel jede Verwendung davon braucht.',
      '{blocks.new}, dann {blocks.requirements}.',
      [
        'Fügen Sie Fähigkeiten hinzu, eine je Zeile. Ein Ausrufezeichen macht sie zum Muss.',
        'Fügen Sie die Verwendungen hinzu, und sagen Sie, wie viel jede braucht.',
        'Fügen Sie die Optionen hinzu.',
      ],
      'Geräte auf der Straße brauchen kleine Nachrichten. Billing darf keine verlieren.',
      '0 bis 4 in einer Zelle',
    ],
    'blocks.compare': [
      'Die Optionen für Ihren Bereich vergleichen',
      'Bewerten Sie, wie gut jede abdeckt, was Sie brauchen. Die App rechnet aus, welche am besten passt und welche ein Muss verfehlt.',
      '{blocks.evaluateFor}, auf der Seite eines Bausteins.',
      [
        'Wählen Sie, wofür Sie ihn verwenden.',
        'Bewerten Sie die Optionen.',
        'Drücken Sie auf {blocks.propose}, um daraus eine Entscheidung zu entwerfen.',
      ],
      'Die billigste Option verfehlt ein Muss. Die Entscheidung sagt das in Zahlen.',
    ],
    'principles.groups': [
      'Prinzipien in Gruppen ordnen',
      'Gruppen bringen Ordnung in eine lange Liste.',
      '{principles.manageGroups}, auf der Seite {frame.principles}.',
      [],
      'Daten, Bauen, Menschen: drei Gruppen für zwanzig Prinzipien.',
    ],
    'principles.retire': [
      'Ein Prinzip außer Kraft setzen',
      'Es gilt nicht mehr. Was darauf verweist, bleibt, wie es war.',
      '{principles.retire}, im Menü des Prinzips.',
      [],
      'Alles ist in der Cloud, also hat „Cloud zuerst“ seine Arbeit getan.',
    ],
  },
}
